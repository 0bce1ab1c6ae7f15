using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>The views of a list of gifts, in its order, and the layout that holds them.</summary>
public sealed record MultipleRewardView(IReadOnlyList<RewardView> RewardViews, MultipleTransformLayout MultipleTransformLayout);

/// <summary>Puts the views of a list of gifts together, and apart again.</summary>
public sealed class WelcomeBackMultipleRewardViewFactory
{
    private readonly MultipleTransformLayoutFactory _layouts = new();
    private readonly RewardViewFactory _rewardViews = new();

    public MultipleRewardView Get(IReadOnlyList<GiftData> giftDataList)
    {
        var layout = _layouts.GetMultipleTransformLayoutByCount(giftDataList.Count);
        var views = giftDataList.Select(gift => _rewardViews.Get(gift.GetGiftDataKey())).ToList();
        foreach (var (index, view) in views.Index())
            layout.GetTransform(index).Add(view);
        return new(views, layout);
    }

    public void Return(MultipleRewardView view)
    {
        foreach (var reward in view.RewardViews)
            _rewardViews.Return(reward);
        _layouts.Return(view.MultipleTransformLayout);
    }
}

/// <summary>Writes the gifts' amounts into their views, and shows them.</summary>
public static class WelcomeBackGiftDataViewAdapter
{
    public static void Adapt(MultipleRewardView view, SceneObject parent, IReadOnlyList<GiftData> giftDataList)
    {
        parent.Add(view.MultipleTransformLayout);
        foreach (var (reward, gift) in view.RewardViews.Zip(giftDataList))
            reward.SetText(GiftLook.AmountOf(gift));
    }
}
