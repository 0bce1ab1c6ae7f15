using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>The pop-up around the world map.</summary>
public sealed class ExpeditionWorldMapPopup : PopupViewBase
{
    public required Button CloseButton { get; init; }

    public required WorldMapView WorldMapView { get; init; }

    public RewardsHolderViewBase? GrandPrize { get; init; }

    /// <summary>Plays when an island is tapped that is still closed.</summary>
    public ScenarioBase? LockedIslandScenario { get; init; }

    /// <summary>Plays when the whole event is done.</summary>
    public ScenarioBase? CompletedScenario { get; init; }

    public override async Task ShowAsync()
    {
        await base.ShowAsync();
        // The player may have closed it while it was still coming.
        if (IsClosed)
            return;
        SignalBus.Get<WorldMapOpenedSignal>().Invoke();
        var islands = Subscriptions.Of(this).On<LockedIslandClickedSignal>(LockedIslandScenario.ExecuteSafe);
        OnClosed += islands.Clear;
    }

    public void DisableCloseButton() => CloseButton.Interactable = false;

    /// <summary>The map is a part of a screen, which has its own ways out.</summary>
    public void BecomePage() => CloseButton.Active = false;

    public void PlayCompletedScenario() => CompletedScenario.ExecuteSafe();

    public void SetGrandPrize(GenericRewardsData? rewards)
    {
        if (rewards != null)
            GrandPrize?.SetRewards(rewards);
    }

    protected override void OnCreate() => CloseButton.Clicked += Close;
}
