/*
 * Reads and writes the tutorial's seen flag in the tutorials data model. Initialize must come
 * first: it builds the key of the flag and subscribes to the signal that sets it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.MergeGames.PowerBoost;

/// <inheritdoc cref="IMergeChainMultiplierTutorialController"/>
public sealed class MergeChainMultiplierTutorialController(TutorialsDataModel tutorialsDataModel) : IMergeChainMultiplierTutorialController
{
    private readonly Subscriptions _subscriptions = new();
    private string _eventMultiplierTutorialKey = "";

    public bool IsTutorialSeen() => tutorialsDataModel.IsSeenFtue(_eventMultiplierTutorialKey);

    public void Initialize(string eventId, string eventSubType)
    {
        // Only the sub-type enters the key, not the event's id, so events of one sub-type share
        // the flag.
        _eventMultiplierTutorialKey = $"merge_game_{eventSubType}_multiplier_tutorial";
        _subscriptions.On(SignalBus.Get<MergeChainMultiplierTutorialSeen>(), eventId, SetTutorialShown);
    }

    public void Deinitialize() => _subscriptions.Clear();

    public void SetTutorialShown() => tutorialsDataModel.SetFtueState(_eventMultiplierTutorialKey, true);
}
