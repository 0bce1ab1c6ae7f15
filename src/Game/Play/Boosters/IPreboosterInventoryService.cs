using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;

namespace Oravine.Game.Play.Boosters;

/// <summary>What the player owns of the helpers that can be taken along into a level, and how each one stands.</summary>
public interface IPreboosterInventoryService
{
    /// <summary>In the order of the kinds.</summary>
    IReadOnlyList<PreboosterInventoryHandler> Handlers { get; }

    /// <summary>Whether the next level brings a helper that costs nothing there.</summary>
    bool HasFreeHelper => Handlers.Any(helper => helper.State is FreeState);

    /// <summary>None, and a complaint in the log, for what is no helper.</summary>
    PreboosterInventoryHandler? GetPreboosterInventoryHandler(PreBoosterKind kind);

    string GetUnlockLevelKey(PreBoosterKind kind);

    /// <summary>The player's data and the configuration stand: each helper sees anew how it stands.</summary>
    void OnAppLoad();

    void OnLevelResult(PreboosterLevelResultKind result);
}
