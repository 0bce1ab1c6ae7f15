using Oravine.Engine.Graphics;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>Counts how long the player has been able to see a button that costs something.</summary>
internal sealed class SpendingGuard(Button button) : Component, IUpdate
{
    private const float Seconds = 0.4f;

    private float _seen;

    public bool IsSettled => _seen >= Seconds;

    public void Update() => _seen = IsOnScreen() ? _seen + Stage.Clock.UnscaledDelta : 0;

    protected override void OnDisable() => _seen = 0;

    private bool IsOnScreen()
    {
        // A closed screen may stay in the world with its canvas switched off.
        for (SceneObject? place = button; place != null; place = place.Parent)
        {
            if (place.Get<Canvas>() is { Enabled: false })
                return false;
        }

        return button.InheritedAlpha > 0 && button.WorldRect.Overlaps(Rect.Around(default, Display.Size));
    }
}
