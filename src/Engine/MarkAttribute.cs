namespace Oravine.Engine;

/// <summary>A mark on static methods or on classes by which <see cref="OwnAssemblies"/> finds them all in one search.</summary>
public abstract class MarkAttribute : Attribute;
