namespace Oravine.Game.Events.MiniGames.Scripted.Views;

// Lifts parts of a screen above the rest of it, as a tutorial does.
public sealed partial class DynamicMiniGameBehaviour
{
    private readonly Dictionary<SceneObject, HighlightState> _highlights = [];

    private sealed class HighlightState(Canvas canvas, bool added)
    {
        public Canvas Canvas => canvas;

        /// <summary>The object had no canvas of its own before.</summary>
        public bool Added => added;

        public bool Active { get; set; }

        public (bool Enabled, bool OverrideSorting, string Layer, int Order, bool CatchesTaps) Before { get; set; }
    }

    /// <param name="order">How far above its canvas, 1 or 2.</param>
    private void SetHighlighted(SceneObject target, bool enabled, int order)
    {
        if (!_highlights.TryGetValue(target, out var state))
        {
            if (!enabled)
                return;
            RequireCanvasAbove(target);
            var own = target.Get<Canvas>();
            _highlights[target] = state = new(own ?? target.Add<Canvas>(), added: own == null);
        }

        if (state.Active == enabled)
            return;
        var canvas = state.Canvas;
        if (enabled)
        {
            var above = RequireCanvasAbove(target);
            state.Before = (canvas.Enabled, canvas.OverrideSorting, canvas.Layer, canvas.Order, canvas.CatchesTaps);
            (canvas.Enabled, canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, true, above.Layer, above.Order + Math.Clamp(order, 1, 2));
            if (target.GetBelow<Button>(inactive: true) != null)
                canvas.CatchesTaps = true;
        }
        else
        {
            (var wasEnabled, canvas.OverrideSorting, canvas.Layer, canvas.Order, canvas.CatchesTaps) = state.Before;

            // A canvas without an order of its own draws its object in its place among the others.
            canvas.Enabled = state.Added || wasEnabled;
        }

        state.Active = enabled;
    }

    private void ClearHighlights()
    {
        foreach (var (target, state) in _highlights.ToList())
        {
            if (!target.Exists() || !state.Canvas.Exists())
                continue;
            if (state.Active)
                SetHighlighted(target, false, 1);
            if (state.Added)
                state.Canvas.Destroy();
        }

        _highlights.Clear();
    }

    /// <summary>The canvas that draws the object, and not one that is itself only a part of another.</summary>
    private static Canvas RequireCanvasAbove(SceneObject target)
    {
        var nearest = target.Parent?.GetAbove<Canvas>(inactive: true) ?? throw new InvalidOperationException("Highlighted object requires a parent canvas.");
        while (!nearest.OverrideSorting && nearest.Owner.Parent?.GetAbove<Canvas>(inactive: true) is { } outer)
            nearest = outer;
        return nearest;
    }
}
