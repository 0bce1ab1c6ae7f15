/*
 * Builds ready-made frames and badges for players' pictures, each under the template path in its
 * attribute. CosmeticAvatarView instantiates such a whole object and CosmeticLayer hangs it in its
 * place. The layer stretches only icons to fit, so each root here sets its own Inset to fill that
 * place.
 */
namespace Oravine.Game.Interface.Widgets.Avatars;

/// <summary>The frames and badges that ship with the game; the assets bank names them.</summary>
internal static class CosmeticTemplates
{
    // Exactly over the border that every picture has, although other frames stand out from it.
    [Template("Cosmetics/PlainFrame")]
    private static SceneObject PlainFrame() => new Slot("Plain")
    {
        Inset = default, Content = [new Picture("frames/normal") { AnchorMin = new(0.0504f, 0.097f), AnchorMax = new(0.9496f, 0.9955f) }],
    };

    /// <summary>
    /// The usual frame place spans -0.056 to 1.056 of its parent's width, so this stands out by
    /// 0.056 on either side.
    /// </summary>
    [Template("Cosmetics/LeafFrame")]
    private static SceneObject LeafFrame() => new Picture("frames/leaf") { Inset = default };

    [Template("Cosmetics/PondFrame")]
    private static SceneObject PondFrame() => new Picture("frames/pond") { Inset = default };

    // It has to be won, and sparkles in the wardrobe while it is the chosen one.
    [Template("Cosmetics/BerryFrame")]
    private static SceneObject BerryFrame()
    {
        var sparkle = new Picture("icons/sparkle", "Sparkle") { AnchorMin = new(-0.2f, 0.74f), AnchorMax = new(0.26f, 1.2f), Active = false };
        // The sparkle comes first, so the ring is drawn over it; the component gets the same
        // object, to hand out as Artwork.
        return new Slot("Berry") { Inset = default, Content = [sparkle, new Picture("frames/berry") { Inset = default }, new CosmeticSelectionArtwork(sparkle)] };
    }

    [Template("Cosmetics/PassFrame")]
    private static SceneObject PassFrame() => Frame("frames/pass", "icons/crown");

    [Template("Cosmetics/PremiumFrame")]
    private static SceneObject PremiumFrame() => Frame("frames/premium", "icons/star");

    [Template("Cosmetics/StarBadge")]
    private static SceneObject StarBadge() => Badge("icons/star", Tone.Violet);

    [Template("Cosmetics/FlameBadge")]
    private static SceneObject FlameBadge() => Badge("icons/flame", Tone.Calm);

    [Template("Cosmetics/CrownBadge")]
    private static SceneObject CrownBadge() => Badge("icons/crown", Tone.Red);

    /// <summary>
    /// The ornament is centred on the ring's upper edge and rises 0.12 of its height above it.
    /// </summary>
    private static Picture Frame(string ring, string ornament) => new(ring)
    {
        Inset = default, Content = [new Picture(ornament) { AnchorMin = new(0.35f, 0.82f), AnchorMax = new(0.65f, 1.12f) }],
    };

    /// <summary>
    /// Layers are drawn in order: on a badge 100 units wide, the tone leaves a white rim of 9 and
    /// the icon gets 60.
    /// </summary>
    private static Plate Badge(string icon, Tone tone) => new(new(Engine.Graphics.Color.White) { Radius = 1000 })
    {
        Inset = default,
        Content =
        [
            new Plate(new(tone) { Radius = 1000 }) { AnchorMin = new(0.09f), AnchorMax = new(0.91f) },
            new Picture(icon) { AnchorMin = new(0.2f), AnchorMax = new(0.8f), KeepShape = true },
        ],
    };
}
