/*
 * Gives the rest of the game one place to ask about the running season. Register stores the
 * season's data and controllers, the members read through to them, and UnRegister clears them
 * again. IsActive rests on the event id alone, which is set and cleared together with the other
 * references, so callers test it first.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.VanityIsland.Flow;

namespace Oravine.Game.Events.VanityIsland;

/// <summary>The island's running season, as the rest of the game asks it.</summary>
public interface IVanityIslandActiveEvent
{
    /// <summary>All else here may be asked only while this is true.</summary>
    bool IsActive { get; }

    string? EventId { get; }

    int ItemsBuiltAmount { get; }

    /// <summary>
    /// A second call replaces the season registered before, which can then no longer unregister
    /// itself.
    /// </summary>
    void Register(
        string eventId, IVanityIslandData data, VanityIslandTokensController tokensController, VanityIslandProgressionController progressionController);

    /// <summary>
    /// Takes effect only for the id registered last.
    /// </summary>
    void UnRegister(string eventId);

    void GoToIsland(string source);

    /// <summary>The tokens that winning the level earns.</summary>
    bool TryGetLevelTokensReward(int level, LevelDifficulty levelDifficulty, out int tokensAmount);

    Dictionary<string, object?> GetDefaultAnalyticsPayload();

    /// <summary>A token, for its picture.</summary>
    IGenericRewardData GetEmptyTokenReward();
}

/// <inheritdoc cref="IVanityIslandActiveEvent"/>
public sealed class VanityIslandActiveEvent(ILogger logger) : IVanityIslandActiveEvent
{
    /// <summary>
    /// One dictionary for all calls; the event id is written on registering, the rest at each
    /// request.
    /// </summary>
    private readonly Dictionary<string, object?> _defaultAnalyticsPayload = [];

    private IVanityIslandData? _vanityIslandData;
    private VanityIslandTokensController? _vanityIslandTokensController;
    private VanityIslandProgressionController? _vanityIslandProgressionController;

    public bool IsActive => !string.IsNullOrEmpty(EventId);

    public string? EventId { get; private set; }

    /// <summary>
    /// Throws when no season is registered, as does anything else that reads the stored references.
    /// </summary>
    public int ItemsBuiltAmount => _vanityIslandData!.ItemsBuilt;

    public void Register(
        string eventId, IVanityIslandData data, VanityIslandTokensController tokensController, VanityIslandProgressionController progressionController)
    {
        (EventId, _vanityIslandData) = (eventId, data);
        (_vanityIslandTokensController, _vanityIslandProgressionController) = (tokensController, progressionController);
        _defaultAnalyticsPayload["vanity_island_event_id"] = eventId;
    }

    public void UnRegister(string eventId)
    {
        // Keeps a season that ends late from clearing its successor: after Register("a") and
        // Register("b"), UnRegister("a") only logs an error and "b" stays active.
        if (EventId != eventId)
        {
            logger.Error($"Can't unregister {eventId} as its not the last linked event, {EventId}", VanityIslandLiveOp.LogTag);
            return;
        }

        (EventId, _vanityIslandData, _vanityIslandTokensController, _vanityIslandProgressionController) = (null, null, null, null);
    }

    /// <summary>
    /// Only raises the signal; whoever listens to it does the entering.
    /// </summary>
    public void GoToIsland(string source) => SignalBus.Get<VanityIslandEnterIslandSignal>().Invoke(source);

    public bool TryGetLevelTokensReward(int level, LevelDifficulty levelDifficulty, out int tokensAmount) =>
        _vanityIslandTokensController!.TryGetLevelTokensReward(level, levelDifficulty, out tokensAmount);

    /// <summary>
    /// Refills and returns the same dictionary each time, so a caller that wants to keep the values
    /// has to copy them. The section is counted from 0 and sent from 1: section 2 goes out as stage
    /// 3.
    /// </summary>
    public Dictionary<string, object?> GetDefaultAnalyticsPayload()
    {
        _defaultAnalyticsPayload["user_vanity_island_token"] = _vanityIslandData!.Tokens;
        _defaultAnalyticsPayload["vanity_stage"] = _vanityIslandProgressionController!.GetCurrentSection() + 1;
        _defaultAnalyticsPayload["items_build_in_vanity_season"] = _vanityIslandData.ItemsBuilt;
        return _defaultAnalyticsPayload;
    }

    /// <summary>
    /// Made anew at each call and independent of the season, so it works without one being
    /// registered.
    /// </summary>
    public IGenericRewardData GetEmptyTokenReward() => new GenericRewardData("basic", "vanityToken", 0, (int)GiftType.VanityTokenCurrency, 1);
}
