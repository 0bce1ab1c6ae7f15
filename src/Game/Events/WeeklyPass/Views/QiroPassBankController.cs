using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The bank: a chest above the last step, which fills with coins once all steps are done. A tap explains it.</summary>
public sealed class QiroPassBankController : Component
{
    private const string UserDidNotBeatStage10LocalizationId = "QIRO_PASS_HERO_CHEST_TEXT1";
    private const string UserBeatStage10AndBoughtQiroPass = "QIRO_PASS_HERO_CHEST_TEXT2";
    private const string UserBeatStage10AndDidNotBuyQiroPass = "QIRO_PASS_HERO_CHEST_TEXT3";

    private readonly QiroPassBankAnimationController _qiroPassBankAnimationController = new();
    private readonly ProgressBar _bar = new() { Size = new(470, 64), Tone = Tone.Yellow };
    private readonly CommonProgressBar _progressBar;
    private readonly ParticleElement _unlockedParticle = Sparks.Burst("Bank opens", 40, 300, Tone.Yellow.Light);
    private readonly ParticleElement _activePassiveParticle = Sparks.Ambient("Open bank", new(320, 200), 9, Tone.Yellow.Light);
    private readonly ParticleElement _backgroundParticles = Sparks.Ambient("Bank", new(620, 260), 5, Color.White);
    private PremiumPassRepository _repository = null!;
    private QiroPassBank _qiroPassBank = new();
    private QiroPassUserHistory _qiroPassUserHistory = new();
    private bool _isPurchased;

    public QiroPassBankController()
    {
        _progressBar = new() { Bar = _bar, ProgressCountText = _bar.Label };
        _bar.Content = [new Picture("icons/coin") { Anchor = Side.Left, Offset = new(4, 0), Size = new(88), Shadow = 4 }];
        Button = new("Bank", OnClick)
        {
            Size = new(560, 300),
            Content =
            [
                _backgroundParticles, _activePassiveParticle, _qiroPassBankAnimationController.Element, _unlockedParticle, _bar.At(Side.Bottom, 0, 0),
                _progressBar, this,
            ],
        };
    }

    public Button Button { get; }

    [Inject]
    public void Inject(PremiumPassRepository repository) => _repository = repository;

    public void Activate(QiroPassUserHistory lastShown, QiroPassUserHistory current, QiroPassBank bank, bool isPurchased)
    {
        Tweens.Kill(_bar);
        (_bar.Scale, _bar.Alpha) = (Vector3.One, 1);
        (Button.CatchesTaps, _isPurchased, _qiroPassUserHistory, _qiroPassBank) = (true, isPurchased, current, bank);
        _progressBar.Activate();
        ShowCups(lastShown.qiroPassBankUserHistory.totalEarnedCups);
        _bar.Active = lastShown.stepsCompleted;
        _qiroPassBankAnimationController.Activate(lastShown.stepsCompleted);
        ActivateParticles(lastShown);
    }

    /// <summary>The last step was done since the player was here.</summary>
    public void OnBankUnlocked()
    {
        _qiroPassBankAnimationController.PlayChestOpenAnimation();
        if (_repository.IsPremiumPassPurchased())
            return;
        _bar.Active = true;
        _bar.PopIn();
        _unlockedParticle.Show(true);
        _activePassiveParticle.Show(true);
    }

    /// <summary>Another whole part of the bank is full.</summary>
    public void OnStepCompleted(int totalEarnedCups)
    {
        ShowCups(totalEarnedCups);
        Tweens.Kill(_bar);
        (_bar.Scale, _bar.Alpha) = (Vector3.One, 1);
        _bar.PunchScale(new(0.08f), 0.35f, 3);
    }

    public void OnPremiumActivated(QiroPassUserHistory history, bool isPurchased) => (_qiroPassUserHistory, _isPurchased) = (history, isPurchased);

    public void Deactivate()
    {
        Button.CatchesTaps = false;
        _progressBar.Deactivate();
        DeactivateParticles();
        _qiroPassBankAnimationController.Deactivate();
    }

    public void DeactivateParticles()
    {
        _activePassiveParticle.Show(false);
        _unlockedParticle.Show(false);
        _backgroundParticles.Show(false);
    }

    public void OnClick() => PassBubbles.Explain(
        Button,
        !_qiroPassUserHistory.stepsCompleted ? LocalizationUtil.GetTranslation(UserDidNotBeatStage10LocalizationId)
        : _isPurchased ? LocalizationUtil.GetTranslation(UserBeatStage10AndBoughtQiroPass)
        : QiroPassTexts.WithPassName(UserBeatStage10AndDidNotBuyQiroPass),
        new(0, 1));

    private void ActivateParticles(QiroPassUserHistory history)
    {
        // The premium chest has lights of its own.
        var isPlain = !_repository.IsPremiumPassPurchased();
        _backgroundParticles.Show(isPlain);
        _activePassiveParticle.Show(isPlain && history.stepsCompleted);
        _unlockedParticle.Show(false);
    }

    private void ShowCups(int cups) => _progressBar.SetRatio(CoinsOf(cups), CoinsOf(_qiroPassBank.maxClaimableCups));

    private int CoinsOf(int cups) => _qiroPassBank.Split(cups).Steps * _qiroPassBank.coinByStep;
}
