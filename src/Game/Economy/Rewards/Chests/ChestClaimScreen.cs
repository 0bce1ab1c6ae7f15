using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A chest to be opened before the player's eyes.</summary>
/// <param name="giftDatas">What is in it. It is the player's already.</param>
/// <param name="onCompleteAction">Goes on when the player has seen it.</param>
public sealed class ChestClaimScreenArguments(IReadOnlyList<GiftData> giftDatas, Action? onCompleteAction, ChestType chestType)
    : ScreenArguments(onCompleteAction)
{
    public ChestClaimScreenArguments(ChestReward chestReward, Action? onCompleteAction)
        : this([.. chestReward.RewardList.Select(GiftDataToRewardConverter.GetGift).OfType<GiftData>()], onCompleteAction, chestReward.ChestType) =>
        ChestReward = chestReward;

    public ChestReward? ChestReward { get; }

    public IReadOnlyList<GiftData> GiftDatas { get; } = giftDatas;

    public ChestType ChestType { get; } = chestType;

    /// <summary>Whether the screen schedules the flights of the gifts; not when whoever granted them has done so.</summary>
    public bool ShouldCollectableAnimPlay { get; init; }

    /// <summary>Whoever opened the screen lets the gifts fly when it has closed.</summary>
    public bool AutoPlayCollectedCurrencies { get; init; }
}

/// <summary>Opens a chest that the player has won: what is in it jumps out, and stays until the player takes it.</summary>
public sealed class ChestClaimScreen : Screen
{
    public const string Name = "ChestClaimScreen";

    private const int MostInRow = 3;
    private const float LowestRow = -1040;

    // From the moment the screen opens.
    private const float LetterEnterTime = 0.15f;
    private const float ShakeTime = 0.35f;
    private const float ChestOpenTime = ClaimableObjectController.OpeningSeconds;
    private const float GiftsApart = 0.1f;
    private const float ClaimButtonTime = 1.5f;

    private readonly Slot _gifts = new("Gifts") { Inset = default };

    public required WinScreenCongratsLetters CongratsLetters { get; init; }

    public required Rays Rays { get; init; }

    public required ChestAnimationController Chest { get; init; }

    public required ParticleSystem Blast { get; init; }

    public required WinScreenContinueButtonController ClaimButton { get; init; }

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        var arguments = (ChestClaimScreenArguments)screenArguments!;
        CongratsLetters.Prepare(Text.Of("REWARD").ToString());
        ClaimButton.Prepare("CLAIM", isVisible: true);
        Chest.PlayCloseAnimation();
        Chest.Alpha = Rays.Alpha = 0;
        Lay(arguments.GiftDatas);
        if (arguments.ShouldCollectableAnimPlay)
            ScheduleFlights(arguments.GiftDatas);

        CanvasGroup.Alpha = 0;
        Sequence!
            .Insert(0, CanvasGroup.FadeTo(1, 0.2f))
            .InsertCallback(0.1f, () => Chest.PopIn(0.4f))
            .InsertCallback(LetterEnterTime, () => CongratsLetters.Activate(isSoundOn: false))
            .InsertCallback(ShakeTime, Chest.Shake)
            .InsertCallback(ChestOpenTime, Open)
            .InsertCallback(ClaimButtonTime, ClaimButton.StartAnimation);
    }

    /// <summary>Speeds up the opening animation.</summary>
    public void Hurry()
    {
        if (Sequence is { IsActive: true } && Sequence.Elapsed >= ShakeTime)
            Sequence.Complete();
    }

    protected override void OnClosing()
    {
        ClaimButton.Deactivate();
        Blast.Stop();
        Tweens.Kill(Rays);
    }

    private void Open()
    {
        Chest.PlayOpenAnimation();
        Blast.Play();
        Rays.FadeTo(1, 0.3f).Unscaled();
        Rays.TurnBy(new(0, 0, 360), 60).Ease(Ease.Linear).Loops(-1).Of(Rays).Unscaled();
    }

    private static void ScheduleFlights(IEnumerable<GiftData> gifts)
    {
        foreach (var gift in gifts)
        {
            var flight = new CollectibleParams(gift, showAmountText: true, useLocalSize: false);
            CollectibleAnimationManager.Instance.AddToWillSpawnCollectibles(
                gift is DynamicCurrencyGiftData currency ? new DynamicCurrencyCollectibleParams(currency.currencyName, flight) : flight);
        }
    }

    /// <summary>Gives each gift its place: rows above the chest, the lowest one full.</summary>
    private void Lay(IReadOnlyList<GiftData> gifts)
    {
        foreach (var old in _gifts.Children.ToList())
            old.Destroy();
        for (var i = 0; i < gifts.Count; i++)
        {
            var (row, column) = (i / MostInRow, i % MostInRow);
            var inRow = Math.Min(MostInRow, gifts.Count - row * MostInRow);
            var place = new Vector2((column - (inRow - 1) / 2f) * (ClaimableObjectController.Width + 24), LowestRow + row * ClaimableObjectController.Height);
            var gift = ClaimableObjectPrefabContainer.GetClaimableObjectPrefab(gifts[i].giftType)();
            gift.Anchor = Side.Top;
            _gifts.Add(gift);
            gift.Initialize(gifts[i], Chest.Offset, place);
            gift.Prepaire(Chest.Offset);
            Sequence!.Insert(0, gift.ActivateWithAnimation(i * GiftsApart));
        }
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var chest = new ChestAnimationController(560) { Anchor = Side.Top, Offset = new(0, -1500) };
        var blast = new ParticleElement(new()
        {
            Bursts = [new(0, 60)], Shape = new CircleShape(90), Life = (0.5f, 1.1f), StartSpeed = (300, 900), Drag = 1.6f, StartSize = (20, 52), PlaysOnEnable = false,
            StartColor = Palette.Yellow, SizeOverLife = Curve.Linear(0, 1, 1, 0),
        })
        { Anchor = Side.Top, Offset = chest.Offset };
        var celebration = new Celebration(Display.Height / 2 + chest.Offset.Y);
        var screen = new ChestClaimScreen
        {
            CongratsLetters = new(), Rays = celebration.Rays, Chest = chest, Blast = blast.Source, ClaimButton = new() { Dock = Side.Top, Offset = new(0, -1938) },
        };
        screen.ClaimButton.Clicked += () => UIContainer.Instance!.ScreenManager.CloseScreen(Name);
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, AnswersHover = false, Content = [celebration] },
                new Slot("Stage") { Size = new(Display.Width, Display.Height), Content = [screen.CongratsLetters, chest, blast, screen._gifts, screen.ClaimButton] },
                screen,
            ],
        };
    }
}
