using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Events.MergeGames.Lessons;

/// <summary>The canvases that teach the bingo game.</summary>
public static class BingoLessons
{
    public const string Card = "merge_bingo_card";

    private const string Folder = "MergeGames/Lessons/";

    [Template(Folder + "BingoBadge")]
    private static SceneObject Badge() => Build(BingoMergeTutorialRequest.LobbyStepIds[0], "MERGE_LESSON_PICNIC_BADGE", MergeLessons.Badge);

    [Template(Folder + "Bingo1")]
    private static SceneObject First() => Build(BingoMergeTutorialRequest.StepIds[0], "MERGE_LESSON_PICNIC_BOARD", MergeLessons.Board);

    [Template(Folder + "Bingo2")]
    private static SceneObject Second() => Build(BingoMergeTutorialRequest.StepIds[1], "MERGE_LESSON_PICNIC_CARD", Card);

    [Template(Folder + "Bingo3")]
    private static SceneObject Third() => Build(BingoMergeTutorialRequest.StepIds[2], "MERGE_LESSON_PICNIC_LINES", target: null);

    private static SceneObject Build(string step, string text, string? target) =>
        TutorialCanvas.Build($"Bingo lesson {step}", new CanvasStep(Text.Of(text), target) { Id = step, Description = step });
}
