using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Tells of a level that brings more than others: because it is hard, or because rewards are doubled now.</summary>
public sealed class PreBoosterPopUpLabel : Button
{
    private const string DoubleReward = "X2_REWARD_PRE_LEVEL_EXPLANATION";

    private readonly Picture _icon = new() { Size = new(92) };
    private readonly Label _text = new() { Style = Lettering.Heavy(42), Color = Palette.WarmCaption };
    private readonly Picture _info = new("icons/info", "Info") { Dock = Side.Right, Offset = new(-34, 6), Size = new(64) };

    public PreBoosterPopUpLabel() : base("Reward")
    {
        Size = new(884, 132);
        Content =
        [
            new Plate(Moulds.Card) { Inset = default },
            new Row(30) { Dock = Side.Left, Offset = new(34, 6), Content = [_icon, _text] },
            _info,
        ];
        Clicked += () => CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand
            .CreateDynamicBubbleDisplayer(Text.Of(DoubleReward).ToString(), _info, heightLimit: 3, widthLimit: 3).Execute();
    }

    public void Activate(GameState gameState, LevelDifficulty difficulty)
    {
        var isDoubled = ServiceLocator.Get<IRewardMultiplierService>()?.TryGetRemainingSeconds(out _) == true;
        var state = PreBoosterPopUpUIStateCalculator.CalculateLabelState(gameState, isDoubled, difficulty);
        Active = state != PreBoosterPopUpLabelState.None;
        Tappable = _info.Active = state == PreBoosterPopUpLabelState.RewardMultiplier;
        (_icon.Art, _text.Text) = state switch
        {
            PreBoosterPopUpLabelState.RewardMultiplier => ("icons/double", Text.Of("DOUBLE_REWARD")),
            PreBoosterPopUpLabelState.Hard or PreBoosterPopUpLabelState.HardRewardMultiplier => ("icons/coin", Text.Of("HARD_LEVEL_REWARD", "", Localisation.Number(Coins))),
            _ => ("icons/coin", Text.Of("SUPER_HARD_LEVEL_REWARD", "", Localisation.Number(Coins))),
        };
    }

    private static int Coins => ServiceLocator.Get<ILevelDifficultyService>()!.GetRewardForLevel();
}
