using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>The extra coins of an expert level, beside the cup of the win screen.</summary>
public sealed class ExpertLevelWinScreenUI : Plate
{
    private readonly Label _expertCoinText = new(name: "ExpertWinCoins") { Style = Lettering.Edged(60), Color = Palette.Yellow };
    private readonly Scenario _expertJellyAnimationScenario = new() { plate => ((Element)plate).PopIn(0.5f) };

    public ExpertLevelWinScreenUI() : base(Moulds.Pill, "ExpertWin")
    {
        Size = new(290, 110);
        Content =
        [
            new Row(12) { Content = [new Picture("icons/coin") { Size = new(76) }, _expertCoinText] },
            new Picture("icons/crown") { Anchor = Side.Top, Offset = new(0, 46), Size = new(120) },
            _expertJellyAnimationScenario,
        ];
    }

    /// <summary>The crown comes in, still without the coins.</summary>
    public Task PlayCongratsAnimationAsync(CancellationToken cancellationToken)
    {
        Active = true;
        return _expertJellyAnimationScenario.ExecuteScenarioWithToken(cancellationToken);
    }

    public void Show(int coinAmount)
    {
        (Active, _expertCoinText.Text) = (true, $"+{coinAmount}");
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
        _expertCoinText.PopIn();
    }

    public void Hide() => (Active, _expertCoinText.Text) = (false, "");
}
