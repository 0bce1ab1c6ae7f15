using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>How the bank's chest stands: shut while there are steps to do, and open behind them.</summary>
public enum BankChestAnimation
{
    Closed,
    Activated,

    /// <summary>It opens before the player's eyes.</summary>
    Open,
}

/// <summary>The chest of the bank. Owners of the premium tier see three.</summary>
public sealed class QiroPassBankAnimationController : Component
{
    private const float ParticleDelay = 0.8f;
    private const float OpeningSeconds = 0.6f;

    private readonly Chest _plain = new("icons/chest", 0, 290);
    private readonly Chest[] _premium = [new("icons/chest-blue", -170, 176), new("icons/chest-green", 170, 176), new("icons/chest-violet", 0, 260)];
    private PremiumPassRepository _repository = null!;
    private Tween? _particleTween;

    public QiroPassBankAnimationController() => Element = new("Chests") { Offset = new(0, 12), Content = [_plain, .. _premium, this] };

    public Slot Element { get; }

    [Inject]
    public void Inject(PremiumPassRepository repository) => _repository = repository;

    public void Activate(bool stepsCompleted) => SetAnimation(stepsCompleted ? BankChestAnimation.Activated : BankChestAnimation.Closed);

    public void PlayChestOpenAnimation() => SetAnimation(BankChestAnimation.Open);

    public void SetAnimation(BankChestAnimation animation)
    {
        _particleTween?.Kill();
        ActivateParticles(false);
        var isPremium = _repository.IsPremiumPassEnable() && _repository.IsPremiumPassPurchased();
        _plain.Active = !isPremium;
        _plain.Play(animation);
        foreach (var chest in _premium)
        {
            chest.Active = isPremium;
            chest.Play(animation);
        }

        if (isPremium && animation == BankChestAnimation.Activated)
            ActivateParticles(true);
        else if (isPremium && animation == BankChestAnimation.Open)
            ActivateParticlesWithDelay();
    }

    public void ActivateParticles(bool activeness) => Array.ForEach(_premium, chest => chest.Lights.Show(activeness));

    /// <summary>A paused game doesn't hold them up.</summary>
    public void ActivateParticlesWithDelay()
    {
        _particleTween?.Kill();
        _particleTween = new Sequence().Unscaled().InsertCallback(ParticleDelay, () => ActivateParticles(true)).Of(this);
    }

    public void Deactivate()
    {
        _particleTween?.Kill();
        ActivateParticles(false);
    }

    private sealed class Chest : Element
    {
        private readonly string _art;
        private readonly Picture _picture;

        public Chest(string art, float x, float size) : base("Chest")
        {
            (_art, Offset) = (art, new(x, size / 2 - 145));
            _picture = new(art) { Size = new(size), KeepShape = true, Shadow = 12 };
            Content = [_picture, Lights];
        }

        public ParticleElement Lights { get; } = Sparks.Ambient("Lights", new(190, 150), 7, Tone.Yellow.Light);

        public void Play(BankChestAnimation animation)
        {
            Tweens.Kill(_picture);
            _picture.Scale = Vector3.One;
            _picture.Art = animation == BankChestAnimation.Closed ? _art : $"{_art}-open";
            if (animation == BankChestAnimation.Open)
                _picture.PunchScale(new(0.22f), OpeningSeconds, 5);
        }
    }
}
