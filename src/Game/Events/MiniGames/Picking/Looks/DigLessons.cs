using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Events.MiniGames.Picking.Looks;

/// <summary>The seven steps of the first visit: one at the badge, three at the board, three about what it is all for.</summary>
internal static class DigLessons
{
    public const string Badge = "DigBadge";
    public const string FirstSlab = "DigFirstSlab";
    public const string SecondSlab = "DigSecondSlab";
    public const string Toy = "DigToy";
    public const string Box = "DigBox";
    public const string Stages = "DigStages";
    public const string Hammers = "DigHammers";

    [Template("Picking/DigLesson1")]
    private static SceneObject AtBadge() => TutorialCanvas.Build("Badge lesson", Step(1, Badge));

    [Template("Picking/DigLesson2")]
    private static SceneObject AtBoard() => TutorialCanvas.Build("Board lesson", Step(2, FirstSlab), Step(3, SecondSlab) with { AlsoInSight = Toy }, Step(4, Box));

    [Template("Picking/DigLesson3")]
    private static SceneObject AboutPrizes() => TutorialCanvas.Build("Prizes lesson", Step(5, Stages), Step(6, Hammers), Step(7));

    private static CanvasStep Step(int number, string? target = null) =>
        new(Text.Of($"DIG_LESSON_{number}"), target) { Id = $"ftue_0{number}", Description = $"ftue_0{number}" };
}
