namespace Oravine.Game.Base.Kits;

/// <summary>Names something that the asset manager can load, wherever it lies.</summary>
public interface IAsset;
