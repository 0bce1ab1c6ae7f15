namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>A heap of coins and their number.</summary>
public sealed class CrocGrandPrizeView : Element
{
    private readonly Label _rewardText = new(name: "Amount") { Dock = Side.Bottom, Size = new(360, 90), Style = Lettering.On(Tone.Orange, 76) };

    public CrocGrandPrizeView() : base("Grand prize")
    {
        Size = MinSize = new(360, 250);
        Content = [new Picture("icons/coins-chest") { Dock = Side.Top, Size = new(200) }, _rewardText];
    }

    public void ShowPrize(int amount) => _rewardText.Text = Localisation.Number(amount);

    public void ShowShare(int amount) => _rewardText.Text = $"{amount}";
}
