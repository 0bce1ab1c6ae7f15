using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Home.Startup.Strategies;

/// <summary>Takes a new player straight into the first level.</summary>
public sealed class DirectToLevelStrategy(IActionSequencerService sequencer, IConfigDefaultsService configDefaults) : ILobbyInitializeStrategy, IService
{
    public const string FTUE_DIRECT_TO_LEVEL_KEY = "ftue_directly_to_gameplay";

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool CanInitialize() => configDefaults.GetToggle(FTUE_DIRECT_TO_LEVEL_KEY, false) && PlayerData.Progress < 1;

    public void Initialize()
    {
        // The closed curtain takes the panel's place.
        _subscriptions.On<EnterLevelCurtainShownSignal>(DeactivateLoadingPanel).On<OnLevelShownSignal>(DeactivateLoadingPanel);
        sequencer.ChangeSequenceKind(SequenceKind.Level);
        new PlayEndPointCommand(GameState.NORMALSEQUENCE).Execute();
    }

    private void DeactivateLoadingPanel()
    {
        _subscriptions.Clear();
        SignalBus.Get<LoadingPanelDisableSignal>().Invoke();
    }
}
