using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.AreYouSure.Achievements;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>What leaving an expert level forfeits.</summary>
public sealed record ExpertLevelAreYouSureContentItemData(int CoinReward, int CurrentAttempt) : IExpertLevelContentItemData
{
    /// <summary>Empty outside the three attempts.</summary>
    public string GetAttemptHeaderKey() => CurrentAttempt switch
    {
        1 => ExpertLevelConst.AreYouSureFirstAttemptHeaderKey,
        2 => ExpertLevelConst.AreYouSureSecondAttemptHeaderKey,
        3 => ExpertLevelConst.AreYouSureThirdAttemptHeaderKey,
        _ => "",
    };
}

/// <summary>Shows a player who wants to leave an expert level the coins that this attempt could still win.</summary>
public sealed class ExpertLevelAreYouSureContentItemView : Picture
{
    private readonly Label _coinAmountText = new(name: "ExpertStake") { Anchor = Side.Bottom, Size = new(300, 90), Style = Lettering.Edged(80), Color = Palette.Yellow };

    public ExpertLevelAreYouSureContentItemView() : base("icons/coins-medium")
    {
        Size = new(300);
        Content = [_coinAmountText];
    }

    /// <summary>As a step of the pop-up that asks before a level is left.</summary>
    public static FailScreenContent AsFailScreenContent()
    {
        var (item, message) = (new ExpertLevelAreYouSureContentItemView(), MessageLayout.Message());
        return new("ExpertLevel", new Column(44, "ExpertAttempt") { Content = [item, message] }, () => AtStake() != null, () =>
        {
            var data = AtStake()!;
            item.Init(data);
            message.Text = Text.Of(data.GetAttemptHeaderKey());
        });
    }

    public void Init(ExpertLevelAreYouSureContentItemData itemData) => _coinAmountText.Text = Localisation.Number(itemData.CoinReward);

    internal static ExpertLevelAreYouSureContentItemData? AtStake()
    {
        var services = QiroApplication.RootContainer;
        var levels = services.Resolve<IExpertLevelsService>();
        var coins = services.Resolve<IGameStateManager>().GameState == GameState.NORMALSEQUENCE ? levels.GetCurrentAttemptReward(levels.GetCurrentProgress()) : 0;
        return coins > 0 ? new(coins, levels.GetCurrentAttemptNumber()) : null;
    }
}
