using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.PowerBoost;

/// <summary>The power boost of one event. <see cref="MergeGameMultiplierSignal"/> tells of its changes.</summary>
public interface IMergeGameMultiplierProvider : IMultiplierProvider
{
    bool MultiplierEnabled { get; }

    /// <summary>The highest one that the player may choose.</summary>
    int UnlockedMultiplier { get; }

    /// <summary>Empty with fewer than two multipliers.</summary>
    string SecondMultiplierUnlockItemId { get; }

    void Update(PowerBoostConfig powerBoostConfig, Dictionary<string, List<ChainItemData>> chains);
}

/// <summary>Remembers that the player was told of the power boost, once for all events of a sub-type.</summary>
public interface IMergeChainMultiplierTutorialController
{
    bool IsTutorialSeen();

    void Initialize(string eventId, string eventSubType);

    void Deinitialize();
}
