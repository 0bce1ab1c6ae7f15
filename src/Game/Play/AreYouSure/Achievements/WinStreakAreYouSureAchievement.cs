using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>The wins in a row, of which some count would bring coins.</summary>
public sealed class WinStreakAreYouSureAchievement(IWinStreakService streak) : IAreYouSureAchievement
{
    private const string Asset = "AreYouSure/Assets/Objects/Achievements/WinStreak";

    public string Type => "winStreak";

    public string SubType => "";

    public int Amount => streak.GetCurrentWinStreakCount();

    public IAsset ContentAsset => new ResourceAsset(Asset);

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new WinStreakAreYouSureContentItemData(Amount, streak.GetNextRewardedStep());

    public bool ShouldDisplay() => streak.IsActive() && Amount > 0;

    [Template(Asset)]
    private static SceneObject Build()
    {
        var tile = new RewardTile("icons/flame", "1") { Icon = { Content = [new Picture("icons/coin", "Coin") { Anchor = Side.BottomRight, Offset = new(6, 2), Size = new(72) }] } };
        tile.Add(new WinStreakAreYouSureContentItemView(tile));
        return tile;
    }
}

/// <param name="NextReward">The wins in a row that bring the next coins.</param>
public sealed record WinStreakAreYouSureContentItemData(int Wins, int NextReward) : IAreYouSureContentItemData;

public sealed class WinStreakAreYouSureContentItemView(RewardTile tile) : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData)
    {
        if (itemData is WinStreakAreYouSureContentItemData streak)
            tile.Amount.Text = streak.NextReward > streak.Wins ? $"{streak.Wins}/{streak.NextReward}" : $"{streak.Wins}";
    }
}
