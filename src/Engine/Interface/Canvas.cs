using Oravine.Engine.Graphics;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>
/// Draws the elements of its object and below, in the order of the hierarchy, as one thing in the order of all that
/// is drawn. The highest element of a tree gets a canvas by itself.
/// </summary>
public sealed class Canvas : Renderer
{
    private static readonly List<Canvas> Shown = [];
    private static readonly Comparison<Canvas> FromTheFront = static (a, b) => b.SortingKey.CompareTo(a.SortingKey);

    static Canvas() => Display.Resized += FollowDisplay;

    public Canvas() => Layer = SortingLayers.Screens;

    /// <summary>Whether a canvas inside another one stands at its own place in the order, not among its neighbours.</summary>
    public bool OverrideSorting { get; set; }

    /// <summary>Whether what it lifts is a mere piece of its page, and not a page or pop-up by itself. It never lies below that page.</summary>
    public bool IsPiece { get; set; }

    /// <summary>Whether taps can hit what it draws.</summary>
    public bool CatchesTaps { get; set; } = true;

    /// <summary>When it was last switched on, on the unscaled clock.</summary>
    internal double ShownAt { get; private set; }

    // What is part of another canvas stands where that one does, and a piece at least as high: a lesson may lift its page later.
    internal override (int Layer, int Order) Rank
    {
        get
        {
            var own = base.Rank;
            if (OverrideSorting && !IsPiece || Owner.Parent?.GetAbove<Canvas>(inactive: true) is not { } around)
                return own;
            var outer = around.Rank;
            return !OverrideSorting || outer.CompareTo(own) > 0 ? outer : own;
        }
    }

    private bool IsPartOfAnother => !OverrideSorting && Owner.Parent?.GetAbove<Canvas>(inactive: true) != null;

    private ((int, int), int) SortingKey => (Rank, Place);

    public override void Draw(Painter painter)
    {
        if (IsPartOfAnother)
            return;
        var tint = Owner.Parent is Element parent ? parent.InheritedTint : Color.White;
        Draw(Owner, painter, tint, lift: 0);
        painter.Transform = Matrix4x4.Identity;
        painter.Tint = Color.White;
    }

    /// <summary>All elements at a point of the interface's world that stop taps, the foremost first.</summary>
    internal static void Hit(Vector2 point, List<Element> hits)
    {
        Drawing.NumberPlaces();
        Shown.Sort(FromTheFront);
        foreach (var canvas in Shown)
        {
            if (canvas.CatchesTaps && !canvas.IsPartOfAnother)
                canvas.Hit(canvas.Owner, point, hits, canvas.Owner.Parent is not Element parent || parent.LetsTapsBelow);
        }
    }

    protected override void OnShown()
    {
        Shown.Add(this);
        ShownAt = Stage.Clock.UnscaledTime;
        // The display may have changed since it was hidden.
        (Owner as Element)?.FollowDisplay();
    }

    protected override void OnHidden() => Shown.Remove(this);

    /// <summary>What hangs on the display's edges has to move with them.</summary>
    private static void FollowDisplay()
    {
        foreach (var canvas in Shown)
        {
            foreach (var element in canvas.Owner.GetAllBelow<Element>())
                element.FollowDisplay();
        }
    }

    private void Draw(SceneObject place, Painter painter, Color tint, float lift)
    {
        if (!place.Active || place.IsDestroyed || InnerCanvas(place) is { OverrideSorting: true } or { Enabled: false })
            return;
        var turnsGrey = place is Element { IsGrey: true } && painter.Tones == null;
        if (turnsGrey)
            painter.Tones = (Color.Black, Color.White);
        Element? drawn = null;
        if (place is Element element)
        {
            tint = element.TintOver(tint);
            lift += element.Lift;
            if (tint.A > 0)
            {
                painter.Transform = element.LocalToWorld with { M42 = element.LocalToWorld.M42 + lift };
                painter.Tint = tint;
                // An element that clips its own children stays within the clips around it.
                painter.IgnoresClips = !element.IsClipped && !element.ClipsChildren;
                if (TryDraw(element, painter))
                    drawn = element;
                painter.IgnoresClips = false;
            }
        }

        for (var i = 0; i < place.Children.Count; i++)
            Draw(place.Children[i], painter, tint, lift);
        drawn?.DrawAfterChildren(painter);
        if (turnsGrey)
            painter.Tones = null;
    }

    /// <summary>One element that fails must not take the rest of the screen with it.</summary>
    private static bool TryDraw(Element element, Painter painter)
    {
        var clips = painter.ClipCount;
        try
        {
            element.Draw(painter);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(new InvalidOperationException($"'{element.Name}' can't be drawn", e), "Graphics");
            painter.Recover(clips);
            return false;
        }
    }

    private void Hit(SceneObject place, Vector2 point, List<Element> hits, bool caught)
    {
        if (!place.Active || place.IsDestroyed || InnerCanvas(place) is { OverrideSorting: true } or { Enabled: false } or { CatchesTaps: false })
            return;
        var element = place as Element;
        if (element != null)
        {
            caught = element.CatchesTaps && (caught || element.IgnoresParentGroups);
            if (element.ClipsChildren && !element.Contains(point))
                return;
        }

        for (var i = place.Children.Count - 1; i >= 0; i--)
            Hit(place.Children[i], point, hits, caught);

        if (caught && element is { Tappable: true } && element.Contains(point))
            hits.Add(element);
    }

    /// <summary>The canvas on an object below this one; it may draw the object itself, or hide it.</summary>
    private Canvas? InnerCanvas(SceneObject place)
    {
        for (var i = 0; i < place.Components.Count; i++)
        {
            if (place.Components[i] is Canvas canvas && canvas != this)
                return canvas;
        }

        return null;
    }
}
