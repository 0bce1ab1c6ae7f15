/*
 * Decides whether a warning is due before a player risks the last life in one event, and announces
 * the popup. The constructor listens for state updates, and ShouldDisplay judges by the latest one
 * kept, so it stays false until a state for this event has come. LoadAsset fetches the popup's
 * assets in the background, and GetAreYouSureAssets returns null until they are there.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Progress.Flow;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Progress.Stakes;

/// <inheritdoc cref="IGenericProgressAreYouSureController"/>
/// <remarks>It warns a player who is down to the last life, unless a checkpoint would catch the fall at once.</remarks>
public sealed class GenericProgressAreYouSureController : IGenericProgressAreYouSureController
{
    private readonly string _id;
    private readonly GenericProgressLiveOpViewController _viewController;
    private readonly Subscriptions _subscriptions = new();
    private GenericProgressConfig? _config;
    private GenericProgressStateData? _state;
    private AreYouSureAssets? _areYouSureAssets;

    public GenericProgressAreYouSureController(string id, GenericProgressConfig? config, GenericProgressLiveOpViewController viewController)
    {
        (_id, _config, _viewController) = (id, config, viewController);
        // An update that is null or belongs to another event leaves the kept state as it was.
        _subscriptions.On(SignalBus.Get<GenericProgressDataUpdatedSignal>(), state => _state = state?.EventId == id ? state : _state);
    }

    public bool ShouldDisplay() =>
        _state != null && _config?.Missions is { Count: > 0 } && GenericProgressUtility.GetMission(_config, _state.MissionIndex) is { } mission
        && GenericProgressUtility.GetLife(_state) == 1 && !StandsOnCheckpoint(mission, _state);

    public AreYouSureAssets? GetAreYouSureAssets() => _areYouSureAssets;

    public void Activate() => SignalBus.Get<GenericProgressAreYouSurePopupShownSignal>().Invoke(_id);

    public void LoadAsset() => Load().Forget(GenericProgressConst.GPE);

    public void Deinitialize()
    {
        (_areYouSureAssets, _state, _config) = (null, null, null);
        _subscriptions.Clear();
    }

    /// <summary>
    /// In a checkpoint mission from 10 to 20, the amounts 10 and 20 count as standing on it, but 15
    /// does not.
    /// </summary>
    internal static bool StandsOnCheckpoint(GenericProgressMission mission, GenericProgressStateData state) =>
        mission.IsCheckpoint && (state.CurrentAmount == mission.StartPoint || state.CurrentAmount == mission.TargetPoint);

    private async Task Load()
    {
        var assets = await _viewController.GetAreYouSureAssets();
        // Deinitialize clears the config, so a load that ends after it stores nothing.
        _areYouSureAssets = _config == null ? null : assets;
    }
}
