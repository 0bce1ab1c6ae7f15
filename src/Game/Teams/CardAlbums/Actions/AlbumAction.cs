/*
 * Runs asynchronous work as a game action: Run starts the subclass's RunAsync in the background,
 * and RunGuarded completes the action when that task ends. A subclass therefore just returns or
 * throws and leaves completion to this base. AlbumPopupAction adds the showing of pop-ups and the
 * reporting of tutorial steps; Construct must have filled its services before Run.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps;
using Oravine.Game.Teams.CardAlbums.Tutorials;

namespace Oravine.Game.Teams.CardAlbums.Actions;

/// <summary>An action of the album that completes when its work is over, also when that fails.</summary>
public abstract class AlbumAction(int priority) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        // The base call may already have ended the action, and then the work must not start.
        // Otherwise Run returns at the first real wait, and only completion tells that the work is
        // over.
        if (!IsOver)
            RunGuarded().Forget();
    }

    protected abstract Task RunAsync();

    protected void LogError(string message) => Logger?.Error(message, CardsLiveOpConst.CardsLogsTag);

    private async Task RunGuarded()
    {
        try
        {
            await RunAsync();
        }
        catch (OperationCanceledException)
        {
            // The game is closing.
        }
        catch (Exception e)
        {
            LogError($"Error while trying to run {GetType().Name} action\n {e}");
        }

        // Reached after success, cancellation and failure alike, since both catches swallow the
        // exception. Without it, whoever waits for this action would wait on.
        Complete();
    }
}

/// <summary>An action that shows one of the album's pop-ups.</summary>
public abstract class AlbumPopupAction(int priority) : AlbumAction(priority)
{
    private IPopupService _popupService = null!;
    private IConfigDefaultsService _configDefaultsService = null!;

    protected ICardsTutorialService TutorialService { get; private set; } = null!;

    [Inject]
    public void Construct(IPopupService popupService, ICardsTutorialService tutorialService, IConfigDefaultsService configDefaultsService) =>
        (_popupService, TutorialService, _configDefaultsService) = (popupService, tutorialService, configDefaultsService);

    /// <summary>
    /// Null means that nothing was shown; a missing asset ends here without asking the service.
    /// </summary>
    protected async Task<IPopupView?> Show<TData>(IAsset? asset, TData data, CancellationToken token) => asset == null ? null : await _popupService.ShowAsync(asset, data, token);

    protected string SourceFor(string featureName) => IsTutorialActive(featureName) ? LiveOpConst.Ftue : "new_album";

    protected void ReportTutorialStep(string featureName, int step, string stepName)
    {
        if (IsTutorialActive(featureName))
            SignalBus.Get<CardsTutorialStepCompletedSignal>().Invoke(new(step, stepName));
    }

    private bool IsTutorialActive(string featureName) => !TutorialService.IsFtueShown(featureName) && _configDefaultsService.HasAlbumTutorial();
}
