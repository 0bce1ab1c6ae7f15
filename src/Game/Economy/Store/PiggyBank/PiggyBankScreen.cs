using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Store.PiggyBank;

/// <param name="showWin">Opens the win's own screen.</param>
public sealed class PiggyBankScreenArguments(Action showWin) : ScreenArguments
{
    public Action ShowWin => showWin;
}

/// <summary>Shows a win's coins falling into the piggy bank, and goes on to the win's own screen.</summary>
public sealed class PiggyBankScreen : Screen
{
    public const string Name = "PiggyBankScreen";

    private const float LetterPopInTime = 0.3f;

    private readonly WinScreenCongratsLetters _letters = new();
    private readonly PiggyBankScreenAnimationController _animation = new();

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _letters.Prepare("BANK");
        Sequence!.InsertCallback(LetterPopInTime, () => _letters.Activate(isSoundOn: true));
        _animation.PrepareForAnimation(PiggyBankData.Config.eachLevelGainedCoin);
        // After a win the coins are seen to go in, also when they have just filled the bank.
        _animation.Activate(isFull: screenArguments is not PiggyBankScreenArguments && PiggyBankData.IsPiggyBankFull(), OnPiggyBankAnimationComplete);
    }

    public void OnPiggyBankAnimationComplete()
    {
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
        (LastScreenArguments as PiggyBankScreenArguments)?.ShowWin();
    }

    protected override void OnClosing() => _animation.Deactivate();

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var screen = new PiggyBankScreen();
        return new Slot(Name) { Inset = default, Tappable = true, Content = [new Celebration(0), screen._letters, screen._animation, screen] };
    }
}

/// <summary>The bank comes in, and some coins fall into it; from a full one they bounce off.</summary>
public sealed class PiggyBankScreenAnimationController : Element
{
    private const float FullScale = 1.3665f;
    private const float FirstCoinTime = 0.83f;
    private const float CoinSeconds = 0.35f;
    private const int Coins = 3;

    private readonly Picture _bank = new("icons/piggy-bank") { Size = new(420), KeepShape = true, Shadow = 14 };
    private readonly Picture _coin = new("icons/coin") { Size = new(110), Alpha = 0 };
    private readonly Label _vaultText = new("", "Added") { Offset = new(0, -400), Size = new(600, 140), Style = Lettering.On(Tone.Violet, 110) };
    private Sequence? _sequence;

    public PiggyBankScreenAnimationController() : base("Vault") => Content = [_coin, _bank, _vaultText];

    public void PrepareForAnimation(int reward) => (_vaultText.Text, Active) = ($"+{reward}", false);

    public void Activate(bool isFull, Action onComplete)
    {
        (Active, _bank.Scale) = (true, Vector3.Zero);
        _sequence = new Sequence()
            .Insert(0, _bank.ScaleTo(FullScale, 0.5f).Ease(Ease.OutBack))
            .InsertCallback(FirstCoinTime, () => SoundManager.Instance?.PlaySoundFx(isFull ? SoundFxType.PiggyCoinEnterFailed : SoundFxType.PiggyCoinEnter));
        for (var i = 0; i < Coins; i++)
            _sequence.Insert(FirstCoinTime + i * CoinSeconds, Tween.To(0f, 1f, CoinSeconds, way => Drop(way, isFull)).Ease(Ease.InQuad));
        _sequence.Interval(0.35f).Append(_bank.ScaleTo(0.6f, 0.3f).Ease(Ease.InBack)).OnComplete(onComplete).Unscaled().Of(this);
    }

    public void Deactivate() => _sequence?.Kill();

    private void Drop(float way, bool bouncesOff)
    {
        var aside = bouncesOff ? MathF.Max(0, way - 0.6f) * 900 : 0;
        (_coin.Offset, _coin.Alpha) = (new(aside, float.Lerp(620, 200, way) + aside * 0.5f), way < 1 ? 1 : 0);
    }
}
