using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Tutorials.Hands;

/// <summary>Says what to do, with its pointer towards where.</summary>
internal sealed class TutorialBubble : Plate
{
    /// <summary>The name of its label, by which a mini-game finds it.</summary>
    public const string TextName = "tutorialText";

    private const float LeastHeight = 232;
    private const float RoomAroundWords = 92;
    private const float BesideWords = 56;
    private const float BelowWords = 36;
    private const float RoomToGoOn = 54;
    private const float Gap = 64;
    private const float PointerMargin = 90;

    private readonly Plate _pointer = new(new(Palette.Paper) { Radius = 14 }, "Pointer") { Size = new(64), EulerAngles = new(0, 0, 45), Active = false };

    private readonly Label _goOn = new(Text.Of("TUTORIAL_TAP_TO_GO_ON"))
    {
        Anchor = Side.Bottom, Offset = new(0, 60), Size = new(748, 52), Style = Lettering.Heavy(40), Color = Palette.Caption, Active = false,
    };

    public TutorialBubble(Text text) : base(Moulds.Bubble, "Bubble")
    {
        Size = new(860, LeastHeight);
        Words = new(text, TextName) { Style = Lettering.Plain(54), Color = Palette.Plum };
        Content = [_pointer, Words, _goOn];
        AsksForTap = false;
        PointAt(null);
    }

    public LocalizedText Words { get; }

    /// <summary>Whether it says that any tap leads on.</summary>
    public bool AsksForTap
    {
        get => _goOn.Active;
        set
        {
            _goOn.Active = value;
            Words.Inset = new(BesideWords, BesideWords, 24, BelowWords + (value ? RoomToGoOn : 0));
        }
    }

    /// <summary>Goes above or below a place, whichever has more room; without one, to the middle of the display.</summary>
    /// <param name="staysBelow">Below, whatever the room.</param>
    public void StandBy(Rect? place, bool leavesRoomForHand, bool staysBelow = false)
    {
        // Two lines fit as it is. The words may not have been drawn yet, so they don't know how wide they are.
        var height = MathF.Max(LeastHeight, MathF.Ceiling(Words.Letters.Measure(Size.X - 2 * BesideWords).Y) + RoomAroundWords);
        Size = Size with { Y = height + (AsksForTap ? RoomToGoOn : 0) };
        Offset = Vector2.Zero;
        if (place is { } lit)
        {
            var (limit, isAbove) = (Display.Size / 2 - Size / 2 - new Vector2(Gap), !staysBelow && lit.Center.Y < Display.Size.Y / 6);
            var handRoom = leavesRoomForHand && isAbove == TutorialHand.ComesFromAbove(lit.Center.Y) ? TutorialHand.Reach : 0;
            var distance = MathF.Max(lit.Height / 2 + Gap, handRoom + Gap / 2) + Size.Y / 2;
            var reach = Size.X / 2 - PointerMargin;
            Offset = Vector2.Clamp(new(Math.Clamp(0, lit.Center.X - reach, lit.Center.X + reach), lit.Center.Y + (isAbove ? distance : -distance)), -limit, limit);
        }

        PointAt(place);
    }

    public void PointAt(Rect? place)
    {
        var isAbove = place?.Center.Y < Offset.Y;
        _pointer.Active = place != null;
        if (place is not { } lit)
            return;
        _pointer.Anchor = isAbove ? Side.Bottom : Side.Top;
        _pointer.Offset = new(Math.Clamp(lit.Center.X - Offset.X, -Size.X / 2 + PointerMargin, Size.X / 2 - PointerMargin), isAbove ? 14 : -6);
    }
}
