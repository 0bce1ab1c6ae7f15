/*
 * Fills the slots with the coming levels, closes the strip with the league's slot when the levels
 * run out, and reports what was shown. UpdateLevelPreviews does all the building, starting from
 * FirstLevelIndex, which depends on whether a win is still to be animated. On the return to the
 * lobby OnReturnToLobby marks the win as shown and plays the move. When revamped, the end of that
 * move builds the strip again one level further on; otherwise the moved slots stay as they are
 * until the next build. The count in _builds tells a waiting animation that its slots have been
 * reset meanwhile.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Lobby.Map;

// The strip of coming levels, and how it moves on after a win.
public sealed partial class LobbyScreenLifeSystemMap
{
    private const int FirstPreviewIndex = 0;
    private const int SecondPreviewIndex = 1;
    /// <summary>
    /// Slots 1 and 2 queue when revamped; from here on they are locked.
    /// </summary>
    private const int FirstLockedPreviewIndex = 3;

    // A moment for the player to find the place again.
    private const float NextLevelDelay = 0.3f;
    private const float HideFirstPreviewDelay = 0.5f;

    private readonly ScenarioBase _idleResetScenario, _nextLevelScenariosDelay, _nextLevelScenario;
    private ILevelDifficultyService _levelDifficulty = null!;
    private ILobbyMapAssetsController _assets = null!;
    /// <summary>
    /// Set to the current progress in OnCreate and raised when an animation starts. While it is
    /// below the progress, a win waits to be shown.
    /// </summary>
    private int _lastShownAnimatedProgress;
    /// <summary>
    /// Goes up with each build, so code can compare it before and after an await.
    /// </summary>
    private int _builds;

    private bool ShowProgressAnimation => _lastShownAnimatedProgress < PlayerData.Progress;

    /// <summary>Until the strip has moved on, it begins with the level just won.</summary>
    private int FirstLevelIndex => PlayerData.Progress - (ShowProgressAnimation ? 1 : 0);

    private IReadOnlyList<LobbyMapLevelPreviewItem> Items => Path.Items;

    /// <summary>Builds the strip anew, for a scenario that has moved its slots.</summary>
    public void TriggerPreviewReparent() => UpdateLevelPreviews();

    /// <summary>
    /// With progress 10, last shown 9 and a limit of 12, the strip begins at index 9: three slots
    /// show indexes 9 to 11, the fourth is the league's and the fifth is hidden.
    /// </summary>
    private void UpdateLevelPreviews()
    {
        var attempt = SignalBus.Get<LobbyLoadAttemptAnalyticsSignal>();
        // The emblem stands in for the strip here, so only an empty report goes out and the slots
        // stay untouched.
        if (ContentBlocks.IsAlreadyEnteredEGT)
        {
            attempt.Invoke(new(IsEgtLobby: true, 0, 0, 0, 0));
            return;
        }

        _builds++;
        // Comes before the slots are filled, as a transition still running could overwrite their
        // new state.
        _idleResetScenario.ExecuteSafe();
        var (first, limit) = (FirstLevelIndex, ContentPacks.MaxLevelInVersion);
        // Zero once the player is past the last level.
        var levels = Math.Clamp(limit - first, 0, Items.Count);
        var (reported, loaded) = (Math.Min(levels, LobbyMapConst.PreviewItemsCount), 0);
        foreach (var (slot, item) in Items.Index())
        {
            // One slot more than there are levels, to leave room for the league's.
            item.Active = slot <= levels;
            if (slot < levels)
                ShowLevel(slot, first + slot);
            if (slot < reported && ReportPreview(slot, first + slot))
                loaded++;
        }

        // The league opens only from the first slot. Right after the last level is won it is still
        // second, and locked.
        if (levels < Items.Count)
            ShowEgtSlot(Items[levels], isUnlocked: levels == 0);
        // Levels left are counted from the progress, not from the first slot: 2 in the example
        // above, although three slots show levels.
        attempt.Invoke(new(IsEgtLobby: false, Math.Max(0, limit - PlayerData.Progress), reported, loaded, reported - loaded));
    }

    /// <summary>
    /// Takes an index from 0; the slot gets the number from 1.
    /// </summary>
    private void ShowLevel(int slot, int levelIndex)
    {
        var (item, sprite) = (Items[slot], _assets.GetSprite(levelIndex));
        var isLoading = sprite == null && _assets.IsLoadingSpriteInProgress(levelIndex);
        if (isLoading)
            _assets.Subscribe(levelIndex, OnLoaded);
        item.UpdateView(levelIndex + 1, _levelDifficulty.GetLevelDifficulty(levelIndex), GetPreviewState(slot), sprite, isLoading);

        // The slot may show another level by then.
        void OnLoaded(Sprite? loaded)
        {
            // The league's slot has level 0 and so never matches. A load that ends without a
            // sprite leaves the default picture and stops the loader.
            if (item.Exists() && item.Level == levelIndex + 1)
                item.UpdateSprite(loaded);
        }
    }

    /// <summary>
    /// The choice must agree with how the slots were built, since the revamped unlock scenario is
    /// null in the others.
    /// </summary>
    private void ShowEgtSlot(LobbyMapLevelPreviewItem item, bool isUnlocked)
    {
        if (IsRevampEnabled)
            item.SetEgtStateRevamp(isUnlocked);
        else
            item.SetEgtState(isUnlocked);
    }

    /// <returns>Whether the slot shows its picture.</returns>
    private bool ReportPreview(int slot, int levelIndex)
    {
        var isLoaded = _assets.IsSpriteLoaded(levelIndex);
        SignalBus.Get<LevelPreviewRenderedAnalyticsSignal>().Invoke(
            new(slot + 1, levelIndex + 1, _levelDifficulty.GetLevelDifficulty(levelIndex), isLoaded, _assets.GetErrorReason(levelIndex)));
        return isLoaded;
    }

    /// <summary>
    /// The order of the arms matters: slot 0 is taken before the range that would also cover it.
    /// </summary>
    private LobbyMapLevelPreviewState GetPreviewState(int slotIndex) => slotIndex switch
    {
        FirstPreviewIndex => LobbyMapLevelPreviewState.Unlocked,
        < FirstLockedPreviewIndex when IsRevampEnabled => LobbyMapLevelPreviewState.InQueue,
        _ => LobbyMapLevelPreviewState.Locked,
    };

    private async Task OnReturnToLobby()
    {
        try
        {
            PlayButton.Activate(GameState.NORMALSEQUENCE, PlayButtonOpenLocation.Lobby);
            if (ContentBlocks.IsAlreadyEnteredEGT || !ShowProgressAnimation)
                return;
            // Noted before playing, so that a build during the animation already begins with the
            // next level, and a second signal does not play it again.
            _lastShownAnimatedProgress = PlayerData.Progress;
            await (IsRevampEnabled ? PlayRevampedProgress() : PlayProgress());
        }
        catch (Exception e)
        {
            _logger.Error($"Failed to play progress animation. Exception {e}", LobbyMapConst.Tag);
        }
    }

    // Here and below: a strip that was built anew during a wait has moved on already.
    private async Task PlayRevampedProgress()
    {
        var build = _builds;
        await _nextLevelScenariosDelay.ExecuteCommandsSafe();
        if (build != _builds || IsDestroyed)
            return;
        // The path takes 0.95 s (0.35 waiting, 0.6 moving) and then rebuilds the strip, which
        // kills whatever still plays. The slots' changes end by 0.9 s; longer ones would be cut
        // off. Slot 2 needs no change, as it is queued both before and after.
        await Task.WhenAll(
            PlayUnlockToDisappearAnimation(),
            Items[SecondPreviewIndex].PlayUnlockAnimation(ContentBlocks.IsEligibleToEnterEGT),
            Items[FirstPreviewIndex].PlayUnlockToDisappearAnimation(),
            Items[FirstLockedPreviewIndex].PlayLockedToInQueueAnimation());
    }

    private async Task PlayProgress()
    {
        var build = _builds;
        // Tied to the path, so a reset also cancels the hiding.
        Tween.Call(HideFirstPreviewDelay, () => Items[FirstPreviewIndex].Active = false).Unscaled().Of(Path);
        await PlayUnlockToDisappearAnimation();
        if (build == _builds && !IsDestroyed)
            await Items[SecondPreviewIndex].PlayUnlockAnimation(isEgtEligible: false);
    }

    /// <summary>
    /// Moves the path, not a single slot. When revamped, its completion also triggers
    /// ShowFarthestLevel.
    /// </summary>
    private Task PlayUnlockToDisappearAnimation() => _nextLevelScenario.ExecuteCommandsSafe();

    /// <summary>
    /// The rebuild puts each slot back at its own stop with the level that has just arrived there,
    /// so only the farthest one is new to the eye and pops in.
    /// </summary>
    private void ShowFarthestLevel()
    {
        TriggerPreviewReparent();
        Path.GreetFarthest();
    }

    private void OnLevelShown()
    {
        if (IsRevampEnabled)
            UpdateLevelPreviews();
    }

    /// <summary>
    /// With a first index of 9, a fallback for 9 to 12 rebuilds the strip; 13, in the fifth slot,
    /// does not.
    /// </summary>
    private void OnExpertLevelFallbackTriggered(int levelIndex)
    {
        if (IsRevampEnabled && levelIndex - FirstLevelIndex is >= 0 and < LobbyMapConst.PreviewItemsCount)
            UpdateLevelPreviews();
    }
}
