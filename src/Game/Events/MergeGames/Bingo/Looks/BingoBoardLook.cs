using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Views;

namespace Oravine.Game.Events.MergeGames.Bingo.Looks;

/// <summary>The merge board of the bingo game. Behind each item lies a mark for those that the card asks for.</summary>
internal static class BingoBoardLook
{
    private static readonly Color Glow = Color.Hex("#9BE36B");

    [Template("MergeGames/BingoBoard")]
    private static SceneObject Board()
    {
        var board = MergeBoardLook.Create(BingoBoardController.MergeBoardSize, BingoBoardController.MergeBoardSize);
        foreach (var cell in board.GetAllCells())
        {
            var mark = CreateMark();
            cell.Owner.Add(mark);
            mark.SiblingIndex = cell.ItemHolder.SiblingIndex;
        }

        return board.Owner;
    }

    private static Slot CreateMark()
    {
        var glow = new Plate(new(Color.White, Glow) { Radius = 26, Outline = 5, OutlineColor = Palette.Green }, "Glow") { Inset = new(9), Active = false };
        var mark = new Slot("Wanted") { Inset = default, CatchesTaps = false, Content = [glow] };
        var appear = mark.Plays(_ => glow.Active = true);
        appear.Add(_ => glow.PopIn());
        mark.Add(new BingoMergeCellView
        {
            IdleScenario = mark.Plays(_ => glow.Active = false), IdleToReadyScenario = appear, ReadyScenario = mark.Plays(_ => (glow.Active, glow.Scale) = (true, Vector3.One)),
        });
        return mark;
    }
}
