using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Puzzle.View;

/// <summary>What a board shows before it is played.</summary>
public static class BoardPicture
{
    /// <summary>The colours by column and row, the top row first; none where no block stands.</summary>
    public static Color?[,] Of(VedevIvuveLevelLayout layout, VedevIvuveConfiguration configuration)
    {
        LevelLayoutPlacing.Normalize(layout);
        var colors = layout.AvailableColors.ConvertAll(color => configuration.ColorConfiguration.GetPixelColorDefinition(color).ReferenceColor);
        var cells = BoardElement.AllOf(layout).FindAll(element => !element.IsQueueItem && element is { Color: not null, Data.Position: not null });
        if (cells.Count == 0)
            return new Color?[0, 0];
        var (width, height) = (cells.Max(cell => cell.Data.Position!.X) + 1, cells.Max(cell => cell.Data.Position!.Y) + 1);
        var picture = new Color?[width, height];
        foreach (var cell in cells)
            picture[cell.Data.Position!.X, height - 1 - cell.Data.Position.Y] = colors[cell.Color!.Value];
        return picture;
    }
}
