using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Shows rewards that the player has already, once the lobby can be seen. With nothing to show it takes no time.</summary>
public abstract class ShowRewardsGameAction(int priority) : GameAction(priority)
{
    protected static CollectibleAnimationManager Collectibles => CollectibleAnimationManager.Instance;

    protected abstract bool HasAnythingToShow { get; }

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (HasAnythingToShow)
            ShowWhenVisible().Forget();
        else
            Complete();
    }

    protected abstract void Show(Action onShown);

    // The level must not wait for what is still in the air.
    protected override void OnInterrupted() => Finish();

    private async Task ShowWhenVisible()
    {
        try
        {
            var root = UIContainer.Instance!;
            if (root.Curtain.BlocksInput)
                await Wait.Until(() => !root.Curtain.BlocksInput, root.DestroyToken);
            if (!IsOver)
                Show(Finish);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Finish();
            throw;
        }
    }

    private void Finish()
    {
        if (!IsOver)
            Complete();
    }
}

/// <summary>Opens the waiting chests, one after the other.</summary>
public sealed class GiveChestGameAction(int priority) : ShowRewardsGameAction(priority)
{
    protected override bool HasAnythingToShow => !Collectibles.collectibleChestManager.IsAllGiftGiven();

    protected override void Show(Action onShown)
    {
        if (HasAnythingToShow && !IsOver)
            Collectibles.collectibleChestManager.GiveNextChest(() => Show(onShown), autoPlayCollectedCurrencies: true);
        else
            onShown();
    }
}

/// <summary>Plays the lobby's reward queue, on the return from a level and at the start of a session.</summary>
public sealed class GiveAllRewardGameAction(int priority, RequestFrom requestFrom) : ShowRewardsGameAction(priority)
{
    private ILobbyRewardAnimationService _lobbyRewards = null!;

    protected override bool HasAnythingToShow => requestFrom is RequestFrom.ReturnToLobby or RequestFrom.SessionStart && _lobbyRewards.LobbyRewardQueue.HasRewards;

    [Inject]
    public void Construct(ILobbyRewardAnimationService lobbyRewards) => _lobbyRewards = lobbyRewards;

    protected override void Show(Action onShown) => _lobbyRewards.GiveAllGiftsRecursive(onShown).Forget();
}

/// <summary>Lets all fly to its counter that the player has not seen arrive.</summary>
public sealed class CollectAnimationGameAction(int priority) : ShowRewardsGameAction(priority)
{
    protected override bool HasAnythingToShow => Collectibles.HasUnseenGifts();

    protected override void Show(Action onShown) => Collectibles.GiveAllUnseenGifts(onShown);
}

/// <summary>Shows the gifts of the season pass: the chests, then the flights.</summary>
/// <param name="shouldBlockUI">For callers outside the lobby's chains, which hold the input themselves.</param>
public sealed class QiroPassRewardAction(int priority, bool shouldBlockUI) : ShowRewardsGameAction(priority)
{
    private bool _isBlocking;

    protected override bool HasAnythingToShow => Collectibles.IsCollectibleWaiting() || !Collectibles.collectibleChestManager.IsAllGiftGiven();

    public override void Complete()
    {
        if (_isBlocking)
            UIContainer.Instance?.MakeUIInteractable();
        _isBlocking = false;
        base.Complete();
    }

    protected override void Show(Action onShown)
    {
        _isBlocking = shouldBlockUI;
        if (_isBlocking)
            UIContainer.Instance!.MakeUINotInteractable();
        Collectibles.BlockScreensAndGiveAllGiftsRecursive(onShown);
    }
}
