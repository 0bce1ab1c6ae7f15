using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Streams a set's cover into a header, which crops it to its own shape.</summary>
internal sealed class SetCover : Element
{
    private readonly AsyncImage _source = new("Cover source") { Inset = default, IsHidden = true };
    private readonly SceneryHeader _header;
    private IAsset? _asset;

    public SetCover(SceneryHeader header) : base("Cover")
    {
        (_header, Inset) = (header, new(0));
        Add(_source);
        header.Add(this);
    }

    public void Load(IAsset? asset)
    {
        if (Equals(asset, _asset))
            return;
        if (_asset == null)
            _source.AsyncSpriteLoader.OnSpriteChanged += Show;
        _asset = asset;
        _source.Load(asset);
    }

    private void Show(Sprite? sprite) => (_header.Art, _header.Sprite) = (sprite == null ? "headers/album" : null, sprite);
}
