/*
 * Divides a bar into equal sections with thin vertical lines. Each call hides the lines made so
 * far, then shows and moves as many as the count needs, making new ones only when the pool is too
 * short.
 */
namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

/// <summary>Draws a line between the parts of a progress bar. Lines once made are kept for later counts.</summary>
public sealed class ProgressBarSeparatorHandler : Element
{
    private const float OffsetLeftX = 8;
    private const float OffsetRightX = 8;

    private readonly List<Element> _separators = [];

    public ProgressBarSeparatorHandler() : base("Separators") => Inset = default;

    public void InitializeSeparators(int sectionCount)
    {
        foreach (var separator in _separators)
            separator.Active = false;
        var width = Rect.Width;
        // With a width of 760 and 4 sections the step is (760 - 16) / 4 = 186 and x starts at 8 -
        // 380 = -372, so the lines stand at -186, 0 and 186.
        var (step, x) = ((width - OffsetLeftX - OffsetRightX) / Math.Max(1, sectionCount), OffsetLeftX - width / 2);
        // Lines stand only between sections, so a count of 1 or less shows none.
        for (var index = 0; index <= sectionCount - 2; index++)
        {
            x += step;
            var separator = GetSeparatorByIndex(index);
            (separator.Active, separator.Offset) = (true, new(x, 0));
        }
    }

    public Element GetSeparatorByIndex(int index)
    {
        while (_separators.Count <= index)
        {
            var separator = new Plate(new(Palette.Night) { Radius = 3 }, $"Separator {_separators.Count}") { Size = new(6, Rect.Height * 0.7f), Alpha = 0.55f };
            _separators.Add(separator);
            Add(separator);
        }

        return _separators[index];
    }
}
