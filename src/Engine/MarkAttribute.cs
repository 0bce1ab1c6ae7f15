namespace Oravine.Engine;

/// <summary>A mark on methods by which <see cref="OwnAssemblies"/> finds them all in one search.</summary>
public abstract class MarkAttribute : Attribute;
