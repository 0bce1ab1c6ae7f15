/*
 * Shows a won chest opening and its gifts jumping out; it grants nothing, and at most schedules
 * the gifts' flights. Activate builds the chest and gift views for its arguments, then
 * PlayAnimations sets one timeline that starts the letters, chest, gifts and claim button. The
 * chest and the gift group run sequences of their own once started. A tap on the backdrop hurries
 * the opening, and the claim button closes the screen, where OnClosing stops what still runs.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>Opens a chest that the player has won: what is in it jumps out, and stays until the player takes it.</summary>
public sealed class ChestClaimScreen : Screen
{
    public const string Name = "ChestClaimScreen";

    /// <summary>
    /// Shared by the chest and the gift group, so that a gift at offset zero in its slot starts at
    /// the chest. Move both together.
    /// </summary>
    private static readonly Vector2 ChestPlace = new(0, -1500);

    private readonly WinScreenCongratsLetters _congratsLetters = new();
    private readonly WinScreenContinueButtonController _claimButton = new() { Dock = Side.Top, Offset = new(0, -1938) };
    private readonly GiftItemAnimationGroupManager _giftItemAnimationGroupManager = new() { Anchor = Side.Top, Offset = ChestPlace };
    private readonly Slot _chestParent = new("Chest place") { Anchor = Side.Top, Offset = ChestPlace };
    private readonly Celebration _celebration = new(Display.Height / 2 + ChestPlace.Y);
    private readonly List<ClaimableObjectController> _claimableObjectControllers = [];
    /// <summary>
    /// Null until the first Activate, which makes a new one for each chest type it is given.
    /// Closing only deactivates it; the next Activate destroys it.
    /// </summary>
    private ChestController? _chestController;
    private bool _isTesting;

    private static GiftClaimScreenAnimationOptions Times => GiftClaimScreenAnimationOptions.Shipped;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        var arguments = (ChestClaimScreenArguments)screenArguments!;
        DestroyGiftViews();
        _chestController?.Destroy();
        _chestParent.Add(_chestController = PrefabContainerManager.GetChestPrefabByChestType(arguments.ChestType)());
        if (arguments.ShouldCollectableAnimPlay)
            AddGiftToCollectibleAnimationManager(arguments.GiftDatas);

        // Has to run before PlayAnimations, since it picks the group that the timeline will
        // activate.
        CreateGiftViews(arguments.GiftDatas);
        _congratsLetters.Prepare("REWARD");
        _claimButton.Prepare("CLAIM", true);
        _chestController.Prepare();
        UpdateAllSortOrderElements();
        PlayAnimations();
    }

    /// <summary>
    /// Needs the chest and gift group that Activate sets up. With the default times the chest
    /// starts to shake at 0.5 s and its lid opens 1.45 s later, at 1.95 s, just before the gifts
    /// jump at 2 s. Changing one of these times alone pulls lid and gifts apart.
    /// </summary>
    public void PlayAnimations()
    {
        var rays = _celebration.Rays;
        CanvasGroup.Alpha = rays.Alpha = 0;
        _chestParent.PopIn(Times.ChestEnterTime);
        // Endless, so it stays outside the timeline and belongs to the rays; OnClosing has to kill
        // it separately.
        rays.TurnBy(new(0, 0, 360), 60).Ease(Ease.Linear).Loops(-1).Of(rays).Unscaled();
        Sequence!
            .Insert(0, CanvasGroup.FadeTo(1, 0.2f))
            .InsertCallback(Times.LetterEnterTime, () => _congratsLetters.Activate(isSoundOn: false))
            .InsertCallback(Times.ChestEnterTime, _chestController!.PlayAnimation)
            .InsertCallback(Times.GiftsAnimationTime, _giftItemAnimationGroupManager.Activate)
            .Insert(Times.GiftsAnimationTime, rays.FadeTo(1, 0.3f))
            .InsertCallback(Times.ClaimButtonActivationTime, _claimButton.StartAnimation);
    }

    public void AddGiftToCollectibleAnimationManager(IEnumerable<GiftData> gifts)
    {
        if (_isTesting)
            return;

        foreach (var gift in gifts)
        {
            // A dynamic currency is known by its name as well as its gift type, so its flight is
            // wrapped with that name.
            var flight = new CollectibleParams(gift, showAmountText: true, useLocalSize: false);
            CollectibleAnimationManager.Instance.AddToWillSpawnCollectibles(
                gift is DynamicCurrencyGiftData currency ? new DynamicCurrencyCollectibleParams(currency.currencyName, flight) : flight);
        }
    }

    /// <summary>A preview with sample gifts, of which none flies.</summary>
    public void TestActivate(ChestType chestType) => Preview(chestType, new(1, 0, GiftType.Booster), new(1, 0, GiftType.Coin));

    public void TestActivate2(ChestType chestType) => Preview(chestType, new(1, 2, GiftType.Booster), new(1, 0, GiftType.TileType));

    /// <summary>Speeds up the opening animation.</summary>
    public void Hurry()
    {
        // Before the chest has entered there is no opening to hurry, so early taps do nothing;
        // neither do taps after the timeline has ended.
        if (Sequence is not { IsActive: true } || Sequence.Elapsed < Times.ChestEnterTime)
            return;

        // Completes the screen's timeline first, then the chest's, which is a separate sequence.
        // The gifts still jump one after the other, as their group's sequence is not completed.
        Sequence.Complete();
        _chestController!.Hurry();
    }

    protected override void OnClosing()
    {
        // What has not come in yet must not start on the way out.
        Sequence?.Kill();
        Tweens.Kill(_celebration.Rays);
        _claimButton.Deactivate();
        _congratsLetters.Deactivate();
        _chestController?.Deactivate();
        _giftItemAnimationGroupManager.Deactivate();
        DestroyGiftViews();
        // Reset here so that the next real chest schedules its flights again.
        _isTesting = false;
    }

    private void Preview(ChestType chestType, GiftData first, GiftData second)
    {
        // Set before Activate, which reads it while it schedules flights.
        _isTesting = true;
        Activate(new ChestClaimScreenArguments([first, second, new(1, 0, GiftType.LimitlessLife), new(1, 0, GiftType.Theme)], null, chestType)
        {
            AutoPlayCollectedCurrencies = true, ShouldCollectableAnimPlay = true,
        });
    }

    // Gifts beyond the group's places are the player's all the same.
    private void CreateGiftViews(IReadOnlyList<GiftData> gifts)
    {
        _giftItemAnimationGroupManager.DeactivateAllGroups();
        // Fifteen gifts use the group of 12: the loop makes 12 views and ends when place 12 gives
        // no slot. With no gifts the group in use stays, or the largest is taken, and the loop
        // makes nothing.
        _giftItemAnimationGroupManager.SetActiveGroup(Math.Min(gifts.Count, GiftItemAnimationGroupManager.MostGifts));
        for (var i = 0; i < gifts.Count && _giftItemAnimationGroupManager.ActiveGroup?.GetItemContainerWithId(i) is { } slot; i++)
        {
            var view = PrefabContainerManager.GetClaimableObjectPrefab(gifts[i].giftType)();
            slot.Add(view);
            // Both positions stay zero because the group moves the slot around the view, not the
            // view itself.
            view.Initialize(gifts[i], firstPosition: default, lastPosition: default);
            view.Activate();
            _claimableObjectControllers.Add(view);
        }
    }

    private void DestroyGiftViews()
    {
        _claimableObjectControllers.ForEach(view => view.Destroy());
        _claimableObjectControllers.Clear();
    }

    /// <summary>
    /// Builds the tree around the screen's own fields, so its methods reach each part without a
    /// lookup. The hurry button fills the whole area and keeps its size when pressed, since the
    /// celebration lies inside it.
    /// </summary>
    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var screen = new ChestClaimScreen();
        screen._claimButton.Clicked += () => UIContainer.Instance!.ScreenManager.CloseScreen(Name);
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, AnswersHover = false, Content = [screen._celebration] },
                new Slot("Stage")
                {
                    Size = new(Display.Width, Display.Height),
                    Content = [screen._congratsLetters, screen._chestParent, screen._giftItemAnimationGroupManager, screen._claimButton],
                },
                screen,
            ],
        };
    }
}
