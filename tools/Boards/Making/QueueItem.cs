using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Tools.Boards.Making;

/// <summary>Something that will stand in a column of the queue.</summary>
internal sealed class QueueItem(string type)
{
    public string Type => type;
    public int Color { get; init; } = -1;
    public int Bullets { get; init; }

    /// <summary>The cells that are gone when its turn comes.</summary>
    public int CellsGone { get; init; }

    /// <summary>Everything but colour and bullets.</summary>
    public List<object> Extras { get; } = [];

    /// <summary>Stands right before the next item, in the same column.</summary>
    public bool LeadsNext { get; init; }

    /// <summary>The group that it is glued to, or 0.</summary>
    public int Glue { get; set; }

    /// <summary>A shooter like all others.</summary>
    public bool IsPlain => type == ElementTypes.Shooter && Extras.Count == 0;

    public void AddTo(BoardDraft draft, int column, int row)
    {
        List<object> configurations = [];
        if (type == ElementTypes.Shooter)
            configurations.AddRange([BoardPainter.Color(Color), new { name = ConfigurationNames.Shoot, amount = Bullets }]);
        draft.Add(type, (column, row), [.. configurations, .. Extras]);
    }
}
