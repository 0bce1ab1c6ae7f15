using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards.Pending;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>A reward that the backend has kept for the player, with the texts that the backend names.</summary>
public class AccumulatedRewardsPopupView : PopupViewBase, IPopupDataInitializable<GenericRewardsPayloadData>
{
    public const string Folder = "Popups/";
    public const string Name = "AccumulatedRewardsPopup";

    private readonly RewardTray _rewardsHolder = new();
    private ICollectedAccumulatedRewardsService _collectedAccumulatedRewards = null!;

    public int MaxRewardToShow { get; init; } = 20;

    protected Label TitleText { get; private set; } = null!;

    protected Label DescriptionText { get; private set; } = null!;

    protected Label ButtonText { get; private set; } = null!;

    protected GenericRewardsPayloadData RewardsPayloadData { get; private set; } = null!;

    protected AccumulatedRewardsPopupViewData AccumulatedRewardsPopupViewData { get; private set; } = null!;

    [Inject]
    public void Construct(ICollectedAccumulatedRewardsService collectedAccumulatedRewards) => _collectedAccumulatedRewards = collectedAccumulatedRewards;

    public virtual void Initialize(GenericRewardsPayloadData data)
    {
        RewardsPayloadData = data;
        var texts = AccumulatedRewardsPopupViewData = new(IdOf("title"), IdOf("description"), IdOf("button"));
        SetTextComponents(TitleText, texts.TitleId);
        SetTextComponents(DescriptionText, texts.DescriptionId);
        SetTextComponents(ButtonText, texts.ButtonTextId);

        var rewards = RewardsUtil.AggregateRewards(_collectedAccumulatedRewards.ConvertCollectedRewardsToGenericRewards(data.GenericRewardsData));
        _rewardsHolder.SetRewards(new([.. rewards.Take(MaxRewardToShow)]));

        string? IdOf(string key) => (data.RewardData.MetaData?[key] as JValue)?.Value as string;
    }

    /// <summary>The template of this view or of one derived from it; the texts stand where the backend names none.</summary>
    protected SceneObject Build(string name, Text title, Text description, string picture = "icons/gift")
    {
        var button = new BigButton(Text.Of("CLAIM"), Close) { Name = "CLAIM" };
        (DescriptionText, ButtonText) = (MessageLayout.Message(description), button.Label);
        var root = MessageLayout.Build(this, name, title, Close, RewardTray.Sparkling(picture), DescriptionText, _rewardsHolder, button);
        TitleText = ((Headline)root.Find("Headline")!).Label;
        return root;
    }

    private static void SetTextComponents(Label label, string? textId)
    {
        if (!string.IsNullOrEmpty(textId))
            label.Text = Text.Of(textId, label.Text.ToString());
    }

    [Template(Folder + Name)]
    private static SceneObject Template() => new AccumulatedRewardsPopupView().Build(Name, Text.Of("HELD_REWARDS_TITLE"), Text.Of("HELD_REWARDS_TEXT"));
}
