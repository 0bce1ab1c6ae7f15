/*
 * Holds chests back until they can be shown, then opens them one at a time. AddToQueue stores a
 * chest with its animation flag, and GiveAllChests takes the chests out and waits for
 * OpenChestClaimScreen, which turns the screen's callback into a task.
 */
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>A chest that waits for its screen.</summary>
public sealed record LobbyChestInfo(ChestReward chestReward, bool shouldCollectableAnimPlay);

/// <summary>Opens chests on the chest screen, the oldest first. It grants nothing.</summary>
public sealed class LobbyChestQueue(IScreenManager screens)
{
    private readonly Queue<LobbyChestInfo> _chestQueue = new();

    public void AddToQueue(ChestReward chestReward, bool shouldCollectableAnimPlay) => _chestQueue.Enqueue(new(chestReward, shouldCollectableAnimPlay));

    /// <param name="onClaimCallback">Runs after each chest, and once more in the end.</param>
    public async Task GiveAllChests(Action? onClaimCallback, bool autoPlayCollectedCurrencies)
    {
        // The queue is asked again after every chest, so one added while a screen is open still
        // plays in this run.
        while (_chestQueue.TryDequeue(out var chest))
            await OpenChestClaimScreen(chest.chestReward, onClaimCallback, autoPlayCollectedCurrencies, chest.shouldCollectableAnimPlay);
        // Two chests make three calls and an empty queue makes one, so the callback must bear
        // repetition.
        onClaimCallback?.Invoke();
    }

    public async Task OpenChestClaimScreen(ChestReward chestReward, Action? onClaimCallback, bool autoPlayCollectedCurrencies, bool shouldCollectableAnimPlay)
    {
        var claimed = new TaskCompletionSource();
        // TrySetResult lets the screen call back twice without an exception.
        screens.OpenScreen(ChestClaimScreen.Name, new ChestClaimScreenArguments(chestReward, () => claimed.TrySetResult())
        {
            AutoPlayCollectedCurrencies = autoPlayCollectedCurrencies, ShouldCollectableAnimPlay = shouldCollectableAnimPlay,
        });
        await claimed.Task;
        onClaimCallback?.Invoke();
    }
}
