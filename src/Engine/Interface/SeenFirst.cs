using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>
/// Lets presses through to its element only once that has stood still before the player's eyes. For what must not be hit by
/// a press that was meant for something else: it costs something, or is shown only once.
/// </summary>
public sealed class SeenFirst : Component, IUpdate, IPressGuard
{
    private const float Seconds = 0.4f;

    private float _seen;
    private Vector2 _place;

    /// <summary>For somebody who taps on in one place, and may still mean what stood there before.</summary>
    public float SecondsWhileTapping { get; init; } = 1;

    private Element Element => (Element)Owner;

    /// <summary>What can't be used costs nothing either, and may say why.</summary>
    public bool Takes(PointerEvent press) =>
        !Element.IsInteractable || _seen >= (press.FollowsAnother ? SecondsWhileTapping : Seconds) && !(press.FollowsAtOnce && Element is Button { Spends: true });

    /// <summary>Begins anew, for an element that means something else from now on.</summary>
    public void Restart() => _seen = 0;

    public void Update()
    {
        var corners = Element.WorldRect;
        if (!Element.IsInteractable || !IsInSight(corners))
        {
            _seen = 0;
            return;
        }

        // Buttons that swell and sway are at rest, too.
        if (Vector2.Distance(corners.Center, _place) > corners.Height / 4)
            (_seen, _place) = (0, corners.Center);
        _seen += Stage.Clock.UnscaledDelta;
    }

    protected override void OnDisable() => _seen = 0;

    private bool IsInSight(Rect corners)
    {
        // A closed screen may stay in the world with its canvas switched off.
        for (SceneObject? place = Element; place != null; place = place.Parent)
        {
            if (place.Get<Canvas>() is { Enabled: false })
                return false;
        }

        return Element.InheritedAlpha > 0 && corners.Overlaps(Rect.Around(default, Display.Size));
    }
}
