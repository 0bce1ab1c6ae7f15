using Oravine.Game.Play.Leaving.Contents;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>What leaving an expert level forfeits, as a step of the older screens.</summary>
public sealed class ExpertLevelFailScreenContent : FailScreenContent
{
    private readonly ExpertLevelAreYouSureContentItemView _item = new();
    private ExpertLevelAreYouSureAchievement _achievement = null!;

    public ExpertLevelFailScreenContent() : base("ExpertLevel")
    {
        _item.Tile.Scale = new(1.3f);
        Showcase.Add(_item.Tile);
    }

    [Inject]
    public void Inject(ExpertLevelAreYouSureAchievement achievement) => _achievement = achievement;

    public override bool ShouldDisplay() => _achievement.ShouldDisplay();

    public override void Activate()
    {
        var atStake = _achievement.AtStake;
        _item.Init(atStake);
        Message.Text = Text.Of(atStake.GetAttemptHeaderKey());
        base.Activate();
    }
}
