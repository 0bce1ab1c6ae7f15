using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Names a streamed picture and the family that it belongs to.</summary>
public abstract record RemoteSpriteLocation(string Path, string SpriteLocatorId, bool UseAbsoluteUrlPath) : IAsset
{
    /// <summary>The prefix is put directly before the path, so one of them has to bring the slash.</summary>
    public string GetAbsolutePath(string staticPrefix) => UseAbsoluteUrlPath ? Path : staticPrefix + Path;

    public sealed override string ToString() => $"[ Path: ({Path}) IsAbsolute: ({UseAbsoluteUrlPath}) ]";
}
