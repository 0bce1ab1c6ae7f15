/*
 * Turns the streak's step into helpers in two stages. The pre-level event puts the step's boosters
 * into the provider container, marked with the streak as their source; the level start event
 * queues the action that has them shown. Both stages act only in the normal sequence and read the
 * step for themselves, so a change of step between them would show in the second.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Gives a normal level the helpers of the player's step, and has them shown at its start.</summary>
public sealed class LevelWinStreakRewardsService(
    ILevelWinStreakService streak, IPreBoosterProviderContainer preBoosters, IActionSequencerService sequencer, ILevelRecoveryModeStateProvider recovery) : IListener
{
    public void Listen(Subscriptions signals)
    {
        signals.On<LevelEntranceDetails>(
            add => EventManager.PreLevelInitializeEvent += add, remove => EventManager.PreLevelInitializeEvent -= remove, OnPreLevelInitialize);
        signals.On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, OnLevelStart);
    }

    private void OnPreLevelInitialize(LevelEntranceDetails details)
    {
        if (details.gameState != GameState.NORMALSEQUENCE || !streak.TryGetExistentCurrentReward(out var step))
            return;
        // A kind listed twice is added twice: step 3 of the five-step ladder adds Joker, Joker,
        // Bomb.
        foreach (var kind in step.PreBoosters)
            preBoosters.Add(kind, PreBoosterSource.LevelWinStreak);
    }

    private void OnLevelStart(LevelEntranceDetails details)
    {
        // A restored attempt has seen them arrive.
        if (details.gameState == GameState.NORMALSEQUENCE && streak.GetCurrentStep() > 0 && !recovery.IsSnapshotLoaded)
            sequencer.AddAction(SequenceKind.Level, new WinStreakRewardGameAction(priority: 0));
    }
}
