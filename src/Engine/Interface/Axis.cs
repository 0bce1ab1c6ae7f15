namespace Oravine.Engine.Interface;

/// <summary>The two directions in which layouts work, one after the other.</summary>
public enum Axis { Horizontal = 0, Vertical = 1 }
