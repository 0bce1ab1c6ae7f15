namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Says what to do, with its pointer up towards where.</summary>
internal sealed class LessonBubble : Plate
{
    private readonly Plate _pointer = new(new(Palette.Paper) { Radius = 14 }, "Pointer") { Size = new(64), EulerAngles = new(0, 0, 45), Anchor = Side.Top };

    public LessonBubble(Lesson lesson) : base(Moulds.Bubble, "Bubble")
    {
        Size = new(860, 232);
        Content = [_pointer, new Label(Text.Of(lesson.Text)) { Inset = new(56, 56, 24, 36), Style = Lettering.Plain(54), Color = Palette.Plum }];
    }

    public void PointAt(Rect? place)
    {
        _pointer.Active = place != null;
        if (place is { } lit)
            _pointer.Offset = new(Math.Clamp(lit.Center.X, -Size.X / 2 + 90, Size.X / 2 - 90), -6);
    }
}
