using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>
/// Shows one of the expedition's pop-ups. Once it is seen, its controller lets the player tap again by raising
/// <see cref="ExpeditionGlobalUiLockSignal"/> with false.
/// </summary>
public interface IExpeditionPopupController
{
    /// <summary>None before the first one was shown.</summary>
    PopupViewBase? PopupView { get; }

    void CloseButtonPressed();

    /// <summary>False when it is not open.</summary>
    Task<bool> CloseAsync(bool unloadBundleAfterClose);

    Task<bool> PreloadAsset();

    /// <summary>Ends an open pop-up at once and unloads what it has.</summary>
    void AbortPopup();

    /// <summary>Hides an open pop-up while the run pauses.</summary>
    void SetActiveState(bool isActive);
}

/// <summary>A pop-up that covers a change of the world; false when it could not be shown.</summary>
public interface IExpeditionCoverPopupController : IExpeditionPopupController, IUnloadable
{
    Task<bool> LoadAndShowPopup();
}

public interface IExpeditionTransitionPopupController : IExpeditionCoverPopupController;

public interface IExpeditionChapterCompletedPopupController : IExpeditionCoverPopupController;

public interface IExpeditionChapterTransitionPopupController : IExpeditionCoverPopupController;

public interface IExpeditionLoadingPopupController : IExpeditionCoverPopupController
{
    /// <summary>What came of showing it last.</summary>
    bool WasPopupLoadedSuccessfully { get; }
}

/// <summary>Explains the expedition.</summary>
public interface IExpeditionInfoPopupController : IExpeditionPopupController, IUnloadable
{
    /// <summary>Doesn't wait until it is closed; false when it could not be shown.</summary>
    Task<bool> Show();
}

/// <summary>Invites the player once for each event.</summary>
public interface IExpeditionStartEventPopupController : IExpeditionPopupController, IUnloadable
{
    /// <summary>Ends at once when it can't be shown.</summary>
    Task ShowUntilClosedAsync();
}

/// <summary>Tells that the event is over. The player can't close it before the expedition was left.</summary>
public interface IExpeditionEndEventPopupController : IExpeditionPopupController, IUnloadable
{
    Task ShowEndEventPopup(CancellationToken cancellationToken);

    void EnableCloseButton();

    /// <summary>Ends at once when none is shown.</summary>
    Task WaitForClose(CancellationToken cancellationToken);
}

/// <summary>Shows the scene of a chapter.</summary>
public interface IExpeditionChapterPopupController : IExpeditionPopupController, IUnloadable
{
    ChapterReplacementsConfig ReplacementsConfig { get; }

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

public interface IExpeditionEventCompletedPopupController : IExpeditionPopupController, IUnloadable
{
    Task ShowPopupUntilClosed();
}

public interface IExpeditionGrandPrizePopupController : IExpeditionPopupController, IUnloadable
{
    Task ShowPopupUntilClosed(GenericRewardsData rewards);
}
