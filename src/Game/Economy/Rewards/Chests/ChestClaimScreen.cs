using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A chest to be opened before the player's eyes.</summary>
/// <param name="giftDatas">What is in it. It is the player's already.</param>
/// <param name="onCompleteAction">Goes on when the player has seen it.</param>
public sealed class ChestClaimScreenArguments(IReadOnlyList<GiftData> giftDatas, Action? onCompleteAction, ChestType chestType)
    : ScreenArguments(onCompleteAction)
{
    public IReadOnlyList<GiftData> GiftDatas { get; } = giftDatas;

    public ChestType ChestType { get; } = chestType;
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
    private const float ChestOpenTime = 0.9f;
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
        var delay = 0f;
        foreach (var gift in _gifts.Children.OfType<ClaimableObjectController>())
        {
            gift.ActivateWithAnimation(Chest.WorldPosition, delay);
            delay += GiftsApart;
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
            _gifts.Add(new ClaimableObjectController(gifts[i])
            {
                Anchor = Side.Top,
                Offset = new((column - (inRow - 1) / 2f) * (ClaimableObjectController.Width + 24), LowestRow + row * ClaimableObjectController.Height),
            });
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
