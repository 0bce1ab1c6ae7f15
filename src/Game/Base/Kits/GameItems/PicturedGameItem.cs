using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Base.Kits.GameItems;

/// <summary>An item whose picture ships with the game until another one is set.</summary>
public abstract record PicturedGameItem : GameItem
{
    private IAsset? _local;
    private IAsset? _remote;

    protected IAsset Picture => _remote ?? _local ?? new ResourceAsset(ShippedPicture);

    /// <summary>The name of the picture that ships with the game.</summary>
    protected abstract string ShippedPicture { get; }

    public void SetRemoteAsset(IAsset asset) => _remote = asset;

    /// <summary>Changes what is shown only while no remote picture is set.</summary>
    public void SetLocalAsset(IAsset asset) => _local = asset;
}
