using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The bar of the loading screen.</summary>
public interface ILoadingProgressController
{
    void InitLoadingProgress(int total);

    /// <summary>Does nothing once all steps are done.</summary>
    void NextProgressBarStep();

    /// <summary>Ends when the bar is seen full.</summary>
    Task CompleteLoadingProcess();
}

public interface IInfoBarController
{
    void UpdateEventCurrencyAmount();
}

public interface IStageProgressBarController
{
    /// <summary>The bar's data before and after its last update.</summary>
    ProgressBarData? PreviousProgressData { get; }

    ProgressBarData? CurrentProgressData { get; }

    /// <summary>Points to the bar until the controls are locked.</summary>
    void ShowProgressBarFtue();

    Task UpdateProgress(bool isNextChapter);

    void HideProgressBar();

    Task ChangeChapter();

    Task PlayClaimAnimation();
}

public interface IDynamicBadgeController
{
    void ShowBadges();
}

public interface IExpeditionBonusKeysInventoryViewController
{
    void RefreshView();
}

public interface INonLinearButtonsFtueController
{
    void TryToShowFlagLocatorFtue(ProgressBarData? prevProgressBarData, ProgressBarData? currentProgressBarData);
}

public interface IInteractionTooltipController
{
    /// <summary>A tooltip is open. The arrow that points to the present item doesn't count.</summary>
    bool IsTooltipActive { get; }

    bool IsTransformWithinMainCameraView(SceneObject? transform);

    /// <param name="overrideVisible">Opens it for an item outside the display too.</param>
    void ShowTooltipAtTarget(ExpeditionItemStateHolder holder, bool isAutoOpened, bool overrideVisible);

    void TryCloseTooltip(bool shouldPlayCloseAnimation);

    /// <summary>Points to the present item, unless a tooltip is open or something goes on.</summary>
    void TryShowArrowAtCurrentInteraction();

    /// <param name="additionalParams">For the reports on the tooltip.</param>
    void ShowCustomTooltip(
        IAsset tooltipAsset, ITooltipData tooltipData, bool shouldCloseByClick, IReadOnlyDictionary<string, object?>? additionalParams = null);

    void RegisterTooltipOverrideProvider(ITooltipOverrideProvider provider);

    void UnregisterTooltipOverrideProvider(ITooltipOverrideProvider provider);
}

public interface INonLinearInteractionTooltipController : IInteractionTooltipController
{
    /// <summary>Points to an item that is outside the display.</summary>
    void ShowArrow(ExpeditionItemStateHolder holder);

    /// <summary>Says why something can't be done.</summary>
    void ShowMessageById(string messageId);
}

public interface IOutOfCurrencyController
{
    Task ShowAutoOutOfCurrencyForInteraction(string interactionId);

    Task ShowGlobalOutOfCurrency();
}

public interface INonLinearOutOfCurrencyController : IOutOfCurrencyController
{
    Task<bool> ShowOutOfCurrencyForInteraction(string interactionId);
}

/// <summary>Shows and hides the controls over the map.</summary>
public interface IExpeditionHudViewController
{
    /// <summary>False when there are none.</summary>
    Task<bool> ShowHudView();

    Task ShowStageProgressBar();

    bool HideHudView();
}
