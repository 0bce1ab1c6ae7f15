using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>The gifts to grant, and whom to tell when they have flown.</summary>
public sealed class WelcomeBackPopUpArguments(Action onFinished, IReadOnlyList<GiftData> giftDataList) : ScreenArguments
{
    public Action OnFinished => onFinished;

    public IReadOnlyList<GiftData> GiftDataList => giftDataList;
}

/// <summary>Grants the gifts as it opens, and lets them fly however it is closed.</summary>
public sealed class WelcomeBackPopUp : PopUp
{
    public const string Name = "WelcomeBackPopUp";

    private readonly Column _gifts = new(20, "Gifts");
    private readonly WelcomeBackMultipleRewardViewFactory _views = new();
    private MultipleRewardView? _multipleRewardView;
    private Action? _onFinished;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        if (screenArguments is not WelcomeBackPopUpArguments arguments)
            return;

        _onFinished = arguments.OnFinished;
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.WelcomeBack);
        foreach (var gift in arguments.GiftDataList)
            GiftManager.QueueGiftData(new(gift), payload);
        Show(arguments.GiftDataList);
    }

    protected override void OnClosing()
    {
        if (_onFinished is { } onFinished)
            FlyGifts(onFinished).Forget();
        _onFinished = null;
    }

    [Template("Screens/" + Name)]
    private static SceneObject Build()
    {
        var popUp = new WelcomeBackPopUp();
        return MessageLayout.BuildWithScenery(
            popUp, Name, Text.Of("WELCOME_BACK_TITLE"), onClose: null, "headers/valley",
            [MessageLayout.Message(Text.Of("WELCOME_BACK_TEXT")), popUp._gifts, new BigButton(Text.Of("WELCOME_BACK_CLAIM"), popUp.OnCloseButtonDown)]);
    }

    private static async Task FlyGifts(Action onFinished)
    {
        try
        {
            await CollectibleAnimationManager.Instance.PlayClaimAnimation();
        }
        finally
        {
            onFinished();
        }
    }

    private void Show(IReadOnlyList<GiftData> gifts)
    {
        if (_multipleRewardView != null)
            _views.Return(_multipleRewardView);
        _multipleRewardView = _views.Get(gifts);
        WelcomeBackGiftDataViewAdapter.Adapt(_multipleRewardView, _gifts, gifts);
    }
}
