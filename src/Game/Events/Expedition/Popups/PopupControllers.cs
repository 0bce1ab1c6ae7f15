using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>
/// Shows one of the expedition's pop-ups. Once it is seen, its controller lets the player tap again by raising
/// <see cref="ExpeditionGlobalUiLockSignal"/> with false.
/// </summary>
public interface IExpeditionPopupController
{
    /// <summary>False when it is not open.</summary>
    Task<bool> CloseAsync(bool unloadBundleAfterClose);

    /// <summary>Ends an open pop-up at once and unloads what it has.</summary>
    void AbortPopup();

    /// <summary>Hides an open pop-up while the run pauses.</summary>
    void SetActiveState(bool isActive);
}

/// <summary>A pop-up that covers a change of the world; false when it could not be shown.</summary>
public interface IExpeditionCoverPopupController : IExpeditionPopupController
{
    Task<bool> LoadAndShowPopup();
}

public interface IExpeditionTransitionPopupController : IExpeditionCoverPopupController;

public interface IExpeditionChapterCompletedPopupController : IExpeditionCoverPopupController;

public interface IExpeditionChapterTransitionPopupController : IExpeditionCoverPopupController;

public interface IExpeditionLoadingPopupController : IExpeditionPopupController;

public interface IExpeditionInfoPopupController : IExpeditionPopupController, IUnloadable;

/// <summary>Shows the scene of a chapter.</summary>
public interface IExpeditionChapterPopupController : IExpeditionPopupController
{
    /// <summary>The chapter's own controls, if it has any.</summary>
    ExpeditionUiHolder? UiHolderReplacement { get; }

    Task<bool> PreloadChapter();

    Task<bool> ReplaceChapter();
}

public interface IExpeditionStageCompletePopupController : IExpeditionPopupController, IUnloadable
{
    /// <summary>Ends when the player has closed it.</summary>
    Task ShowStageCompletePopup();

    void PreloadNextStageCompletePopupBundle();
}

public interface IExpeditionEventCompletedPopupController
{
    Task ShowPopupUntilClosed();
}

public interface IExpeditionGrandPrizePopupController
{
    Task ShowPopupUntilClosed(GenericRewardsData rewards);
}

/// <summary>Leads the player through the first run.</summary>
public interface IExpeditionFtueController
{
    /// <summary>False while a lesson opens the first tooltip itself.</summary>
    bool AutoOpenToolTipAllowed { get; }
}
