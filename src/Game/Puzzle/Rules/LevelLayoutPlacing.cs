using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Brings a document's free positions into those that the rules count in.</summary>
internal static class LevelLayoutPlacing
{
    /// <summary>
    /// Moves the queue's items so that the heads stand in row 0 and the rest behind them (y below 0), and the board so
    /// that it begins at (0, 0); the layout takes the size of what stands on it. Changes nothing a second time.
    /// </summary>
    public static void Normalize(VedevIvuveLevelLayout layout)
    {
        foreach (var element in layout.Entities)
            if (IsArea(element))
                ReadSize(element);

        var placed = layout.Entities.FindAll(element => element.Position != null);
        var queue = placed.FindAll(IsQueueItem);
        if (queue.Count > 0)
            Move(queue, queue.Min(item => item.Position!.X), queue.Max(item => item.Position!.Y));

        var board = placed.FindAll(element => !IsQueueItem(element));
        if (board.Count == 0)
            return;
        Move(board, board.Min(element => element.Position!.X), board.Min(element => element.Position!.Y));
        layout.GridWidth = board.Max(element => element.Position!.X + (HasExtent(element) ? element.SizeX : 1));
        layout.GridHeight = board.Max(element => element.Position!.Y + (HasExtent(element) ? element.SizeY : 1));
    }

    public static bool IsQueueItem(EntityLayoutData element) => element.ElementType
        is ElementTypes.Shooter
        or ElementTypes.Key
        or ElementTypes.QueueLock
        or ElementTypes.RemovableWallKey
        or ElementTypes.PairShooter
        or ElementTypes.NestingJelly
        or ElementTypes.Firework;

    // A cupcake tray lies over cells, so only its corner counts for the size of the board.
    private static bool HasExtent(EntityLayoutData element)
        => element.ElementType is ElementTypes.Chain or ElementTypes.BlockedArea or ElementTypes.RemovableWall
            || element.HasComponent(ConfigurationNames.Collectable);

    private static bool IsArea(EntityLayoutData element) => element.ElementType == ElementTypes.CupcakeTray || HasExtent(element);

    private static void ReadSize(EntityLayoutData element)
    {
        foreach (var configuration in element.Components)
            if (configuration.Name == ConfigurationNames.Size && configuration.Properties.GetValueOrDefault("size") is JObject size)
            {
                (element.SizeX, element.SizeY) = (size.Value<int?>("x") ?? 1, size.Value<int?>("y") ?? 1);
                return;
            }
    }

    private static void Move(List<EntityLayoutData> elements, int left, int bottom)
    {
        foreach (var element in elements)
            element.Position = new EntityPosition { X = element.Position!.X - left, Y = element.Position.Y - bottom };
    }
}
