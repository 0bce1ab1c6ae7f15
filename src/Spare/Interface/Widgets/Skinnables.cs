/*
 * Ties entries of a skin, found by key, to what elements, labels, pictures, world sprites and
 * localized texts show. Each concrete class handles one property: Read takes the present value
 * from the target and Write puts one there. TryGet and Set move the same kind of value out of and
 * into a SkinDefinition under Key. The two abstract classes at the end fix that skin side for
 * colours and sprites, so their subclasses supply Read and Write alone, while the material and
 * text classes supply all four.
 */
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Widgets;

/// <summary>The colour of a picture or a label.</summary>
public sealed class SkinnableGraphicColor(string key, Element? graphic = null) : SkinnableColor<Element>(key, graphic)
{
    /// <summary>
    /// An element that is neither a picture nor a label reads as the default colour, and Write
    /// leaves it untouched, so a new kind of element needs a branch in both methods.
    /// </summary>
    protected override Color Read(Element target) => target switch
    {
        Picture picture => picture.Color,
        Label label => label.Color,
        _ => default,
    };

    protected override void Write(Element target, Color value)
    {
        if (target is Picture picture)
            picture.Color = value;
        else if (target is Label label)
            label.Color = value;
    }
}

/// <summary>The colour of the outline of a label's letters.</summary>
public sealed class SkinnableOutlineColor(string key, Label? label = null) : SkinnableColor<Label>(key, label)
{
    protected override Color Read(Label target) => target.Style.Material.OutlineColor;

    /// <summary>
    /// The style and its material are replaced by copies that differ in the outline colour alone,
    /// so the label's other style settings stay.
    /// </summary>
    protected override void Write(Label target, Color value) =>
        target.Style = target.Style with { Material = target.Style.Material with { OutlineColor = value } };
}

/// <summary>What stands around and behind a label's letters.</summary>
public sealed class SkinnableGraphicMaterial(string key, Label? label = null) : Skinnable<Label, TextMaterial>(key, label)
{
    protected override bool TryGet(SkinDefinition skin, out TextMaterial? value) => skin.TryGetMaterial(Key, out value);

    protected override void Set(SkinDefinition skin, TextMaterial? value) => skin.SetMaterial(Key, value);

    protected override TextMaterial Read(Label target) => target.Style.Material;

    /// <summary>
    /// A missing material becomes the plain one, so the style never gets null from here.
    /// </summary>
    protected override void Write(Label target, TextMaterial? value) =>
        target.Style = target.Style with { Material = value ?? TextMaterial.Plain };
}

/// <summary>A picture of the interface.</summary>
public sealed class SkinnableImageSprite(string key, Picture? image = null) : SkinnableSprite<Picture>(key, image)
{
    /// <summary>
    /// A sprite already shown wins. Otherwise the picture's art is fetched for the size of its
    /// rectangle, and with neither the result is null.
    /// </summary>
    protected override Sprite? Read(Picture target) => target.Shown ?? (target.Art is { } art ? Pictures.Get(art, target.Rect.Size) : null);

    protected override void Write(Picture target, Sprite? value) => target.Show(value);
}

/// <summary>A picture in the world.</summary>
public sealed class SkinnableSpriteRendererSprite(string key, SpriteRenderer? renderer = null) : SkinnableSprite<SpriteRenderer>(key, renderer)
{
    protected override Sprite? Read(SpriteRenderer target) => target.Sprite;

    protected override void Write(SpriteRenderer target, Sprite? value) => target.Sprite = value;
}

/// <summary>The key of a label's text.</summary>
public sealed class SkinnableLocalizedText(string key, LocalizedText? text = null) : Skinnable<LocalizedText, string>(key, text)
{
    protected override bool TryGet(SkinDefinition skin, out string? value) => skin.TryGetLocalizationKey(Key, out value);

    protected override void Set(SkinDefinition skin, string? value) => skin.SetLocalizationKey(Key, value);

    protected override string Read(LocalizedText target) => target.LocalizedKey;

    /// <summary>
    /// Null turns into an empty key before it reaches the text.
    /// </summary>
    protected override void Write(LocalizedText target, string? value) => target.SetLocalization(value ?? "");
}

/// <summary>
/// The skin side is sealed here: a subclass can't send its colour to another kind of entry, it only
/// says where the colour sits on its target.
/// </summary>
public abstract class SkinnableColor<TComponent>(string key, TComponent? component) : Skinnable<TComponent, Color>(key, component)
    where TComponent : class
{
    protected sealed override bool TryGet(SkinDefinition skin, out Color value) => skin.TryGetColor(Key, out value);

    protected sealed override void Set(SkinDefinition skin, Color value) => skin.SetColor(Key, value);
}

public abstract class SkinnableSprite<TComponent>(string key, TComponent? component) : Skinnable<TComponent, Sprite>(key, component)
    where TComponent : class
{
    protected sealed override bool TryGet(SkinDefinition skin, out Sprite? value) => skin.TryGetSprite(Key, out value);

    protected sealed override void Set(SkinDefinition skin, Sprite? value) => skin.SetSprite(Key, value);
}
