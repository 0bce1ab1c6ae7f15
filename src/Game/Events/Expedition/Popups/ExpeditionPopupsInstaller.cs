using Oravine.Game.Events.Expedition.Cave;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.WorldMap;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>The pop-ups of a run, its world map and its tooltips.</summary>
public sealed class ExpeditionPopupsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<NonLinearExpeditionAssetNameProvider>().AsInterfaces();
        bind.Single<ExpeditionChapterPopupController>().AsInterfaces();
        bind.Single<ExpeditionChapterCompletedPopupController>().AsInterfaces();
        bind.Single<ExpeditionChapterTransitionPopupController>().AsInterfaces();
        bind.Single<ExpeditionTransitionPopupController>().AsInterfaces();
        bind.Single<ExpeditionLoadingPopupController>().AsInterfaces();
        bind.Single<NonLinearExpeditionStageCompletePopupController>().AsInterfaces();
        bind.Single<ExpeditionGrandPrizePopupController>().AsInterfaces();
        bind.Single<ExpeditionStartEventPopupController>().AsInterfaces();
        bind.Single<ExpeditionInfoPopupController>().AsInterfaces();
        bind.Single<ExpeditionEventCompletedPopupController>().AsInterfaces();
        bind.Single<ExpeditionEndEventPopupController>().AsInterfaces();
        bind.Single<NonLinearExpeditionWorldMapPopupController>().AsInterfaces();
        bind.Single<NonLinearWorldMapController>().AsInterfaces();
        bind.Single<NonLinearInteractionTooltipDataProvider>().AsInterfaces();
        bind.Single<NonLinearInteractionTooltipController>().AsInterfaces();
        bind.Single<InfoTooltipController>();
        bind.Single<CaveTooltipOverrideProviderFactory>().AsInterfaces();
    }
}
