namespace Oravine.Game.Interface.Tutorials.Hands;

/// <summary>A hand that keeps tapping at the place where it is put.</summary>
internal sealed class TutorialHand : Element
{
    /// <summary>How far it reaches from the place that it points at.</summary>
    public const float Reach = 270;

    private const float Width = 160;

    public TutorialHand() : base("TutorialHand")
    {
        var picture = new Picture("icons/hand", "Finger") { Size = new(190), Pivot = new(0.45f, 0.94f), Shadow = 12 };
        Active = false;
        Content = [picture, new Tapping(picture)];
    }

    /// <summary>It comes from below, but from above where the display ends too soon.</summary>
    public static bool ComesFromAbove(float y) => y - Reach < -Display.Size.Y / 2;

    private sealed class Tapping(Picture picture) : Component, ILateUpdate
    {
        private float _seconds;

        public void LateUpdate()
        {
            _seconds += Stage.Clock.UnscaledDelta;
            var away = (MathF.Sin(_seconds * 5.5f) + 1) / 2;
            var leavesDisplay = Owner.Scale.X > 0 && Owner.WorldPosition.X + Width > Display.Size.X / 2;
            var side = new Vector2(leavesDisplay ? -1 : 1, ComesFromAbove(Owner.WorldPosition.Y) ? -1 : 1);
            picture.Offset = (new Vector2(20, -34) + new Vector2(26, -34) * away) * side;
            picture.Scale = new(side * (0.92f + 0.08f * away), 1);
        }
    }
}
