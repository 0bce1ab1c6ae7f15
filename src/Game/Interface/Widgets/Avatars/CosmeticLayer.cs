using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Interface.Widgets.Avatars;

/// <summary>
/// One of the three things on a player's picture: where it is placed, and what is shown there. Code that loads something
/// for it remembers its version; when that has changed, the load came too late.
/// </summary>
internal sealed class CosmeticLayer(CosmeticType type)
{
    private const string WhiteBorder = "WhiteBorder";

    // On a picture of 136 units: 151 units (170, scaled by 0.89), a little below the middle.
    private static readonly Vector2 FrameLow = new(-0.056f, -0.108f);
    private static readonly Vector2 FrameHigh = new(1.056f, 1.005f);

    private Slot? _holder;
    private Element? _place;
    private SceneObject? _instance;
    private Picture? _picture;
    private Sprite? _sprite;

    public CosmeticType Type => type;

    public int Version { get; private set; }

    /// <summary>What is shown or being loaded.</summary>
    public string? DisplayId { get; set; }

    public Task? Load { get; set; }

    public bool HasContent => _instance.Exists() || _picture is { Active: true };

    /// <summary>Takes away what is shown; loads under way count no more.</summary>
    public void Clear(IAssetManager? assets)
    {
        Version++;
        if (_holder.Exists())
            _holder.Active = false;
        if (_instance.Exists())
            _instance.Active = false;
        assets?.Release(_instance);
        assets?.Release(_sprite);
        (_instance, _sprite) = (null, null);
        if (!_picture.Exists())
            return;
        _picture.Show(null);
        _picture.Active = false;
    }

    /// <summary>Uses a place that the layout brought along.</summary>
    public void PlaceIn(Element place) => _place = place;

    /// <summary>Makes a place over the picture, as large as the parent or where such things usually are.</summary>
    public void PlaceOver(Element parent, Element? picture, bool fillsParent)
    {
        _holder ??= new($"{type}Container") { IgnoreLayout = true, CatchesTaps = false };
        _holder.SetParent(parent, keepWorld: false);
        Fit(_holder);
        if (!fillsParent && type == CosmeticType.AvatarFrame)
            (_holder.AnchorMin, _holder.AnchorMax) = (FrameLow, FrameHigh);
        else if (!fillsParent && type == CosmeticType.AvatarBadge)
            (_holder.AnchorMin, _holder.AnchorMax) = (new(0.61f, 0.03f), new(1.03f, 0.45f));
        _holder.Active = false;
        _place = _holder;
        Arrange(picture);
    }

    /// <summary>Puts the place above its siblings; a frame only above the border and the picture.</summary>
    public void Arrange(Element? picture)
    {
        if (!_holder.Exists() || _holder.Parent is not { } parent)
            return;
        _holder.SiblingIndex = parent.Children.Count;
        if (type != CosmeticType.AvatarFrame)
            return;
        var below = parent.Children.FirstOrDefault(child => child.Name == WhiteBorder)
            ?? parent.Children.FirstOrDefault(child => child != _holder && picture?.IsBelow(child) == true);
        if (below != null)
            _holder.SiblingIndex = below.SiblingIndex + 1;
    }

    public void Show(SceneObject instance)
    {
        _instance = instance;
        instance.SetParent(_place, keepWorld: false);
        if (instance is Element element)
        {
            element.CatchesTaps = false;
            if (type == CosmeticType.AvatarIcon)
                Fit(element);
        }

        instance.Active = true;
        ShowPlace();
    }

    public void Show(Sprite sprite)
    {
        _sprite = sprite;
        _picture ??= new(name: "LegacySprite") { KeepShape = true, CatchesTaps = false };
        _picture.SetParent(_place, keepWorld: false);
        Fit(_picture);
        _picture.Show(sprite);
        _picture.Active = true;
        ShowPlace();
    }

    public void Destroy() => _holder?.Destroy();

    private static void Fit(Element element)
    {
        (element.Pivot, element.Rotation, element.Scale) = (Side.Center, Quaternion.Identity, Vector3.One);
        element.Inset = default;
    }

    // A place of the layout's own is the layout's business.
    private void ShowPlace()
    {
        if (_place == _holder)
            _holder!.Active = true;
    }
}
