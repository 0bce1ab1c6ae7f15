using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.NotifyReward;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Base.Foundation.Commands;

/// <summary>What must be done before any document is loaded, one after another. The first that fails ends the start.</summary>
public sealed class StartUpCommandSequence(Container container) : IStartUpCommandSequence
{
    private readonly CommandSequencer _sequencer = new();

    public void Create()
    {
        ServiceLocator.Clear();
        BaseData.Forget();
        Add<InitializeUserInfoCommand>();
        Add<InitializeMetricsTrackerCommand>();
        Add<InitializeVelmAnalyticsCommand>();

        // Before the services start, since they read the areas.
        Add<LoadLegacyDataCommand>();
        Add<RemoteLocalizationServiceInitializeCommand>();
        Add<InitializeNotifyRewardSystemCommand>();
        Add<InitializePlayerCredentialsServiceCommand>();
        Add<InitializeLobbyAnimationConfigService>();
        Add<InitializeTermsAndConditionsServiceCommand>();
    }

    public Task RunAsync() => _sequencer.Launch();

    private void Add<T>() where T : class, ICommand => _sequencer.AddCommand(container.Create<T>());
}
