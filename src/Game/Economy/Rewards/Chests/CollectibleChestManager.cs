using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A chest whose gifts the player has, but has not seen.</summary>
/// <param name="shouldCollectableAnimPlay">Whether its screen schedules the flights of the gifts.</param>
public sealed record ChestContent(List<GiftData> gifts, ChestType chestType, bool shouldCollectableAnimPlay);

/// <summary>The chests that wait for their screen. The newest opens first.</summary>
public sealed class CollectibleChestManager
{
    private readonly Stack<ChestContent> _chests = [];

    public void AddToChestQueue(List<GiftData> giftList, ChestType chestType, bool shouldCollectableAnimPlay) =>
        _chests.Push(new(giftList, chestType, shouldCollectableAnimPlay));

    public bool IsAllGiftGiven() => _chests.Count == 0;

    /// <summary>There must be one; see <see cref="IsAllGiftGiven"/>.</summary>
    public void GiveNextChest(Action? onClaimCallback, bool autoPlayCollectedCurrencies)
    {
        var chest = _chests.Pop();
        OpenChestClaimScreen(chest.gifts, onClaimCallback, chest.chestType, autoPlayCollectedCurrencies, chest.shouldCollectableAnimPlay);
    }

    public void OpenChestClaimScreen(
        IReadOnlyList<GiftData> giftDatas, Action? onClaimCallback, ChestType chestType, bool autoPlayCollectedCurrencies, bool shouldCollectableAnimPlay) =>
        UIContainer.Instance!.ScreenManager.OpenScreen(ChestClaimScreen.Name, new ChestClaimScreenArguments(giftDatas, onClaimCallback, chestType)
        {
            AutoPlayCollectedCurrencies = autoPlayCollectedCurrencies, ShouldCollectableAnimPlay = shouldCollectableAnimPlay,
        });
}
