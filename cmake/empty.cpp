// Lets a room exist before its first source file.
