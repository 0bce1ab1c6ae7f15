namespace Oravine.Engine.Interface;

/// <summary>A plain rectangle that holds other elements.</summary>
public sealed class Slot(string name = "Slot") : Element(name);
