namespace Oravine.Game.Base.Kits.Assets;

public enum RemoteAssetType
{
    Bundle = 0,
    Sprite = 1,
}

public static class RemoteContentUtilities
{
    /// <summary>What the addresses in an event's theme lead to.</summary>
    public static RemoteAssetType GetRemoteAssetType(string path) =>
        Path.GetExtension(path).Contains(".sprite") ? RemoteAssetType.Sprite : RemoteAssetType.Bundle;
}
