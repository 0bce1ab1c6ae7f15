namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Introduces something new by its name.</summary>
internal sealed class LessonCard : Element
{
    public LessonCard(Lesson lesson, Action onRead) : base("Card")
    {
        Size = new(940, 466);
        var (left, align) = lesson.Picture == null ? (70, TextAlign.Center) : (320, TextAlign.Left);
        Content =
        [
            new Panel { Inset = new(8), Tappable = false },
            new Headline(Text.Of(lesson.Title ?? ""), Tone.Violet, textSize: 72) { Size = new(560, 132), Dock = Side.Top, Offset = new(0, 74) },
            new Label(Text.Of(lesson.Text)) { Inset = new(left, 70, 86, 112), Style = Lettering.Plain(52) with { Align = align, EvenLines = true }, Color = Palette.Plum },
            new BigButton(Text.Of("TUTORIAL_GOT_IT", "Got it"), onRead) { Size = new(400, 152), Dock = Side.Bottom, Offset = new(0, -72), ClosesWindow = true, Content = [new SeenFirst()] },
        ];
        if (lesson.Picture is { } picture)
            Add(new Picture(picture) { Size = new(210), Shadow = 10, Dock = Side.Left, Offset = new(76, 10) });
    }
}
