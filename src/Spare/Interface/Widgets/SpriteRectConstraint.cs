/*
 * Keeps sprites in place relative to a target sprite whose size changes. OnCreate measures each
 * child once and stores what is left of its size and position after the share set by its anchors
 * is taken off. ApplyAnchorLayout adds that share back for the target's present size. A layout
 * runs on a direct call, after a change of preset, or from LateUpdate when LiveUpdate is on and
 * the target's size or the owner's move count has changed.
 */
namespace Oravine.Game.Interface.Widgets;

/// <summary>Where in its parent's rectangle a sprite hangs. The numbers are stored in templates.</summary>
public enum AnchorPreset
{
    /// <summary>
    /// The values follow from the order, TopLeft being 0 and StretchFull 15, so a preset put in
    /// between would shift the stored numbers after it.
    /// </summary>
    TopLeft, TopCenter, TopRight, TopStretch,
    MiddleLeft, MiddleCenter, MiddleRight, MiddleStretch,
    BottomLeft, BottomCenter, BottomRight, BottomStretch,
    StretchLeft, StretchCenter, StretchRight, StretchFull,
}

/// <summary>One sprite that follows the target. Its own anchors only count for <see cref="AnchorPreset.StretchFull"/>.</summary>
public sealed record SpriteAnchorSettings(SpriteRenderer? SpriteRenderer, AnchorPreset AnchorPreset = AnchorPreset.MiddleCenter)
{
    public Vector2 AnchorMin { get; init; } = Vector2.Zero;

    public Vector2 AnchorMax { get; init; } = Vector2.One;
}

/// <summary>
/// Lays out sprites against the rectangle of another sprite as elements of the interface are laid out in their
/// parent: when it grows, each keeps its anchors, its margins and its offset.
/// </summary>
public sealed class SpriteRectConstraint(SpriteRenderer? target, IReadOnlyList<SpriteAnchorSettings> children) : Component, ILateUpdate
{
    /// <summary>
    /// Floor for each side of a child. With a size delta of -2 and a parent 1 wide, a fully
    /// stretched child would come out at -1 and gets 0.01 instead.
    /// </summary>
    private const float MinSize = 0.01f;

    /// <summary>
    /// SizeDelta and Offset stay as measured in OnCreate; only the anchors can change later.
    /// </summary>
    private sealed record Child(SpriteRenderer Renderer, Vector2 SizeDelta, Vector2 Offset)
    {
        public Vector2 AnchorMin { get; set; }
        public Vector2 AnchorMax { get; set; }
    }

    private readonly List<Child> _childrenData = [];
    private Vector2 _lastParentSize;
    private int _lastMoves;

    /// <summary>Whether the sprites follow by themselves, each frame.</summary>
    public bool LiveUpdate { get; init; }

    private bool IsValid => target.Exists() && _childrenData.Count > 0;

    /// <summary>Lays the sprites out for the target's present size.</summary>
    public void UpdateChildSprites()
    {
        if (!IsValid)
            return;
        var parent = GetSpriteSize(target);
        foreach (var child in _childrenData)
            ApplyAnchorLayout(child, parent);
    }

    /// <summary>Hangs a sprite elsewhere; its margins and offset stay.</summary>
    public void SetAnchorPreset(SpriteRenderer spriteRenderer, AnchorPreset preset)
    {
        // Only sprites accepted in OnCreate are found; others are ignored. The size delta is not
        // measured anew: a sprite 2 wide, hung in the middle of a parent 10 wide, becomes 12 wide
        // under StretchFull.
        if (_childrenData.Find(child => child.Renderer == spriteRenderer) is not { } found)
            return;
        (found.AnchorMin, found.AnchorMax) = GetAnchorMinMax(preset);
        UpdateChildSprites();
    }

    public void LateUpdate()
    {
        if (!LiveUpdate || !IsValid)
            return;
        var size = GetSpriteSize(target);
        // Moves are only counted while somebody asks where the object is.
        _ = Owner.LocalToWorld;
        // The size is compared with that of the last recorded pass, so slow growth in tiny steps
        // adds up until it passes the tolerance.
        if (Vector2.Distance(size, _lastParentSize) <= 0.001f && Owner.Moves == _lastMoves)
            return;
        (_lastParentSize, _lastMoves) = (size, Owner.Moves);
        UpdateChildSprites();
    }

    protected override void OnCreate()
    {
        // Without a target nothing is measured, the child list stays empty and later layout calls
        // return at once.
        if (!target.Exists())
        {
            Log.Error("SpriteRectConstraint requires a SpriteRenderer component!", "Widgets");
            Enabled = false;
            return;
        }

        var parent = _lastParentSize = GetSpriteSize(target);
        foreach (var settings in children)
        {
            if (!settings.SpriteRenderer.Exists() || settings.SpriteRenderer.Owner.Parent == null)
                continue;
            var (min, max) = GetAnchorMinMax(settings.AnchorPreset);
            // The preset's own full stretch gives way to the anchors from the settings.
            if (settings.AnchorPreset == AnchorPreset.StretchFull)
                (min, max) = (settings.AnchorMin, settings.AnchorMax);
            var place = settings.SpriteRenderer.Owner.Position;
            // The reverse of ApplyAnchorLayout, so an unchanged parent gives the same layout back.
            // A child 8 wide, stretched across a parent 10 wide, stores -2; when the parent grows
            // to 14, the child becomes 12.
            _childrenData.Add(new(settings.SpriteRenderer,
                GetSpriteSize(settings.SpriteRenderer) - parent * (max - min),
                new Vector2(place.X, place.Y) - parent * ((min + max) / 2 - new Vector2(0.5f)))
            {
                AnchorMin = min,
                AnchorMax = max,
            });
        }
    }

    private static void ApplyAnchorLayout(Child child, Vector2 parent)
    {
        if (!child.Renderer.Exists())
            return;
        var owner = child.Renderer.Owner;
        var place = child.Offset + parent * ((child.AnchorMin + child.AnchorMax) / 2 - new Vector2(0.5f));
        // Depth is kept, as the layout works on X and Y alone.
        owner.Position = new(place, owner.Position.Z);
        SetSpriteSize(child.Renderer, Vector2.Max(child.SizeDelta + parent * (child.AnchorMax - child.AnchorMin), new(MinSize)));
    }

    /// <summary>
    /// A simple sprite is measured by its native size times its owner's scale, the other fits by
    /// the renderer's own size. No sprite counts as zero.
    /// </summary>
    private static Vector2 GetSpriteSize(SpriteRenderer? renderer)
    {
        if (renderer?.Sprite is not { } sprite)
            return Vector2.Zero;
        var scale = renderer.Owner.Scale;
        return renderer.Fit == SpriteFit.Simple ? sprite.Size * new Vector2(scale.X, scale.Y) : renderer.Size;
    }

    /// <summary>
    /// Counterpart of GetSpriteSize: a simple sprite is resized through its scale, the others
    /// directly. A native size with a zero side is skipped, since the scale comes from dividing by
    /// it.
    /// </summary>
    private static void SetSpriteSize(SpriteRenderer renderer, Vector2 size)
    {
        if (renderer.Sprite is not { } sprite)
            return;
        if (renderer.Fit != SpriteFit.Simple)
            renderer.Size = size;
        else if (sprite.Size is { X: > 0, Y: > 0 } native)
            renderer.Owner.Scale = new(size / native, renderer.Owner.Scale.Z);
    }

    /// <summary>
    /// Anchors are fractions of the parent, from (0, 0) at the bottom left to (1, 1) at the top
    /// right. Where both are equal on an axis the child keeps its size there; where they differ it
    /// grows with the parent. MiddleCenter and undefined values fall to the last case.
    /// </summary>
    private static (Vector2 Min, Vector2 Max) GetAnchorMinMax(AnchorPreset preset) => preset switch
    {
        AnchorPreset.TopLeft => (new(0, 1), new(0, 1)),
        AnchorPreset.TopCenter => (new(0.5f, 1), new(0.5f, 1)),
        AnchorPreset.TopRight => (new(1, 1), new(1, 1)),
        AnchorPreset.TopStretch => (new(0, 1), new(1, 1)),
        AnchorPreset.MiddleLeft => (new(0, 0.5f), new(0, 0.5f)),
        AnchorPreset.MiddleRight => (new(1, 0.5f), new(1, 0.5f)),
        AnchorPreset.MiddleStretch => (new(0, 0.5f), new(1, 0.5f)),
        AnchorPreset.BottomLeft => (new(0, 0), new(0, 0)),
        AnchorPreset.BottomCenter => (new(0.5f, 0), new(0.5f, 0)),
        AnchorPreset.BottomRight => (new(1, 0), new(1, 0)),
        AnchorPreset.BottomStretch => (new(0, 0), new(1, 0)),
        AnchorPreset.StretchLeft => (new(0, 0), new(0, 1)),
        AnchorPreset.StretchCenter => (new(0.5f, 0), new(0.5f, 1)),
        AnchorPreset.StretchRight => (new(1, 0), new(1, 1)),
        AnchorPreset.StretchFull => (new(0, 0), new(1, 1)),
        _ => (new(0.5f), new(0.5f)),
    };
}
