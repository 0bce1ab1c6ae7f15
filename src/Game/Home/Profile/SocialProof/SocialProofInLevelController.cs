/*
 * Decides at a level's start whether the banner is due and queues an action for it. The kind of
 * game, the toggle and the attempt are checked first, then that a living banner is registered,
 * then that the figure's key has a text. The cancellation source handed to the action is owned
 * here, and DeinitializeLevel cancels it, which ends a banner still on show.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>Hands the banner of the present play screen to whoever shows it.</summary>
public sealed class SocialProofInLevelViewRegistry
{
    /// <summary>
    /// Null until it is set, and it may still hold a view that has been destroyed, so a reader has
    /// to check both.
    /// </summary>
    public SocialProofInLevelBannerView? BannerView { get; set; }
}

/// <summary>Queues the banner when the first attempt at a level with a figure begins.</summary>
public sealed class SocialProofInLevelController(
    Lazy<ISocialProofService> socialProof, Lazy<IExpertLevelsService> expertLevels, Lazy<IGameStateManager> game, IActionSequencerService sequencer,
    SocialProofInLevelViewRegistry bannerViewRegistry, BoardDoor door, ILogger logger) : IVedevIvuveService
{
    private CancellationTokenSource? _cts;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        // The figure belongs to the road's next level, and says nothing of a daily puzzle. A restored level has shown it.
        var levelIndex = expertLevels.Value.GetCurrentProgress();
        // These checks come before the look at the banner, so that a missing view is logged only
        // when a figure is due.
        if (door.IsRepeating || game.Value.GameState != GameState.NORMALSEQUENCE || !socialProof.Value.ShouldShow(levelIndex))
            return;
        if (bannerViewRegistry.BannerView is not { IsDestroyed: false } banner)
        {
            logger.Error(
                "Social proof in-level UI view is not set in VedevIvuvePlayScreen prefab. UX is that user will not see social proof in-level UI.",
                SocialProofConst.LogTag);
            return;
        }

        // A key without a text is logged by the validation, and nothing is queued.
        if (socialProof.Value.GetSocialProofData(levelIndex) is { } data && IsSocialProofInLevelDataValid(data))
            sequencer.AddAction(SequenceKind.Level, CreateBannerAction(data, state.LevelDifficulty, banner));
    }

    public void DeinitializeLevel()
    {
        // Cancel has to come before Dispose, since a disposed source throws on Cancel and the
        // action learns of the level's end only through the cancellation. With the field at null,
        // a second call does nothing.
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
    }

    private bool IsSocialProofInLevelDataValid(SocialProofData data) =>
        SocialProofValidationUtil.IsLocalizationKeyValid(data.InLevelLocalizationKey, "in-level UI", logger);

    /// <summary>
    /// The field holds one source only, so DeinitializeLevel has to come between two calls.
    /// </summary>
    private IAction CreateBannerAction(SocialProofData data, LevelDifficulty difficulty, SocialProofInLevelBannerView bannerView) =>
        LevelGameActionCreator.CreateLevelAction(
            new SocialProofInLevelBannerGameAction(SocialProofConst.BannerActionPriority, data, difficulty, bannerView, _cts = new()));
}
