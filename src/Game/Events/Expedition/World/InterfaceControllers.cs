using Oravine.Game.Events.Expedition.LiveOp;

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

    Task UpdateProgress(bool isNextChapter);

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
    bool IsTooltipActive { get; }

    bool IsTransformWithinMainCameraView(SceneObject? transform);

    /// <param name="overrideVisible">Opens it for an item outside the display too.</param>
    void ShowTooltipAtTarget(ExpeditionItemStateHolder holder, bool isAutoOpened, bool overrideVisible);

    void TryCloseTooltip(bool shouldPlayCloseAnimation);
}

public interface INonLinearInteractionTooltipController : IInteractionTooltipController
{
    /// <summary>Points to an item that is outside the display.</summary>
    void ShowArrow(ExpeditionItemStateHolder holder);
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
