using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Multiplier;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The pictures of the card above the play button.</summary>
internal static class PreBoosterPopUpLabelAssets
{
    public const string InfoButton = "icons/info";
    public const string HardAsset = "icons/coin";
    public const string RewardMultiplierAsset = "icons/double";
    public const string GaeAsset = "icons/golden-tile";
}

/// <summary>The card above the play button; it takes no room while it has nothing to tell.</summary>
public sealed class PreBoosterPopUpLabelView : Plate
{
    private readonly LevelDifficultyLabelView _difficulty = new();
    private readonly Label _gaeAmountText = Words();
    private readonly Element _gae;
    private readonly Element _rewardMultiplier;

    public PreBoosterPopUpLabelView() : base(Moulds.Card, "Reward")
    {
        Size = new(884, 132);
        var info = new Picture(PreBoosterPopUpLabelAssets.InfoButton, "Info") { Dock = Side.Right, Offset = new(-34, 6), Size = new(64) };
        _rewardMultiplier = new RewardMultiplierInfoButton(info)
        {
            Inset = default, PressedScale = 1, Content = [Line(PreBoosterPopUpLabelAssets.RewardMultiplierAsset, Words(Text.Of("DOUBLE_REWARD"))), info],
        };
        _gae = Line(PreBoosterPopUpLabelAssets.GaeAsset, _gaeAmountText);
        Content = [_difficulty, _gae, _rewardMultiplier];
    }

    public void DeactivateAll()
    {
        (Active, _rewardMultiplier.Active, _gae.Active) = (false, false, false);
        _difficulty.Deactivate();
    }

    public void ActivateRewardMultiplier() => (Active, _rewardMultiplier.Active) = (true, true);

    public void ActivateLevelDifficultyView(int rewardAmount, LevelDifficulty difficulty)
    {
        Active = true;
        _difficulty.Activate(rewardAmount, difficulty);
    }

    /// <param name="amount">What a win multiplies the streak quest's points by.</param>
    public void ActivateGae(long amount) => (Active, _gae.Active, _gaeAmountText.Text) = (true, true, Text.Of("PRE_LEVEL_QUEST_POINTS", "x{0}", amount));

    internal static Label Words(Text text = default) => new(text) { Style = Lettering.Heavy(42), Color = Palette.WarmCaption };

    internal static Row Line(string icon, params Label[] words) =>
        new(24) { Dock = Side.Left, Offset = new(34, 6), Content = [new Picture(icon) { Size = new(92) }, .. words] };
}

/// <summary>Says what a hard level pays.</summary>
public sealed class LevelDifficultyLabelView : Element
{
    private readonly Label _rewardText = PreBoosterPopUpLabelView.Words();

    public LevelDifficultyLabelView() : base("Hard level")
    {
        Inset = default(Edges);
        Add(PreBoosterPopUpLabelView.Line(PreBoosterPopUpLabelAssets.HardAsset, _rewardText));
    }

    public void Activate(int giftAmount, LevelDifficulty difficulty) => (Active, _rewardText.Text) =
        (true, Text.Of(difficulty == LevelDifficulty.Hard ? "HARD_LEVEL_REWARD" : "SUPER_HARD_LEVEL_REWARD", "{0}", giftAmount));

    public void Deactivate() => Active = false;
}

/// <summary>Marks a hard level whose reward is doubled, without naming the amount.</summary>
public sealed class LevelDifficultyAndRewardMultiplierView : Element
{
    public LevelDifficultyAndRewardMultiplierView() : base("Hard and doubled")
    {
        Inset = default(Edges);
        Add(PreBoosterPopUpLabelView.Line(PreBoosterPopUpLabelAssets.RewardMultiplierAsset, PreBoosterPopUpLabelView.Words(Text.Of("PRE_LEVEL_HARD_AND_DOUBLED"))));
    }

    public void Activate() => Active = true;

    public void Deactivate() => Active = false;
}
