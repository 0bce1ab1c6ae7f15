using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Prices;

namespace Oravine.Game.Play.Boosters.PlayOn;

/// <summary>One face of the play-on button: what it does, and after that what it asks for.</summary>
public abstract class PlayOnButtonView : Row
{
    protected static readonly TextStyle Letters = Lettering.On(Tone.Green, 80);

    protected PlayOnButtonView(string name) : base(20, name)
    {
        Active = false;
        Add(PlayOnFailReasonText);
    }

    protected Label PlayOnFailReasonText { get; } = new() { Style = Letters };

    public void SetFailReasonText(LevelLostEventParams lost) =>
        PlayOnFailReasonText.Text = Text.Of(lost.failReason == FailReason.TIMESISUP ? "MORE_TIME" : "PLAY_ON");

    public void Deactivate() => Active = false;

    protected void Show(LevelLostEventParams lost)
    {
        Active = true;
        SetFailReasonText(lost);
    }
}

public sealed class FreePlayOnButtonView() : PlayOnButtonView("Free")
{
    public void Activate(LevelLostEventParams lost) => Show(lost);
}

public sealed class PaidPlayOnButtonView : PlayOnButtonView
{
    private readonly Label _price = new(name: "Price") { Style = Letters };
    private EconomyManager _economy = null!;

    public PaidPlayOnButtonView() : base("Paid")
    {
        Add(new Picture("icons/coin") { Size = new(104), MinSize = new(104) });
        Add(_price);
    }

    [Inject]
    public void Inject(EconomyManager economy) => _economy = economy;

    public void Activate(LevelLostEventParams lost)
    {
        Show(lost);
        UpdateBoosterPrice(lost.failReason);
    }

    public void UpdateBoosterPrice(FailReason failReason) =>
        _price.Text = $"{_economy.priceCalculator.GetContinuePrice(outOfTime: failReason == FailReason.TIMESISUP)}";
}

public sealed class RewardedPlayOnButtonView : PlayOnButtonView
{
    public RewardedPlayOnButtonView() : base("Rewarded") => Add(rewardedButtonMono);

    public RewardedButtonMono rewardedButtonMono { get; } = new(112);

    public void Activate(LevelLostEventParams lost, Action playOnAction)
    {
        Show(lost);
        rewardedButtonMono.Activate(PlayOnFailReasonText.Text.ToString(), playOnAction);
    }
}
