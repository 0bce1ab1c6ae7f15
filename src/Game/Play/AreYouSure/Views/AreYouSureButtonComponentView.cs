using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>The main button, and below the panel a video, if there is one, and the way to say no.</summary>
internal sealed class AreYouSureButtonComponentView : Row
{
    private readonly AreYouSureRewardedAdsViewController _video = new();
    private readonly SmallButton _decline;
    private int _stepsShown;

    public AreYouSureButtonComponentView(Action onMain, Action onDecline, Action onAdsShown) : base(28, "Buttons")
    {
        MainButton = new(Text.Of("PLAY_ON"), onMain) { Size = new(800, 180), Dock = Side.Bottom, Offset = new(0, 36), Spends = true };
        MainButton.Label.RichText = true;
        _decline = new(Text.Of("GIVE_UP"), onDecline) { Size = new(420, 144), Spends = true };
        _video.AdsShown += onAdsShown;
        (Offset, Size) = (new(0, -215), new(1000, 144));
        Content = [_video.Button, _decline];
    }

    public BigButton MainButton { get; }

    public void SetupButtonComponent(AreYouSureButtonComponentData data)
    {
        var (isQuit, isFirst) = (data.Reason == AreYouSureReason.Quit, _stepsShown++ == 0);
        var price = Localisation.Number(data.ReviveCost);
        // A second step words its buttons anew, so that it can't be taken for the first.
        var isRepeatedPrice = !isFirst && data.ShouldShowAdButton;
        MainButton.Text = isRepeatedPrice ? Text.Of("ays_stay_button", "", price) : Text.Of(data.Button.Key, data.Button.Default, price);
        (MainButton.Name, MainButton.Tone) = isQuit ? ("QUIT", Tone.Red) : ("PLAY_ON", Tone.Green);
        _decline.Name = isQuit ? "KEEP_PLAYING" : isFirst ? "GIVE_UP" : "GIVE_UP_CONFIRM";
        (_decline.Text, _decline.Tone) = (Text.Of(_decline.Name), isQuit ? Tone.Green : Tone.Violet);

        // Appearing anew makes it deaf for a moment, so a double click can't skip a step.
        _decline.Active = false;
        _decline.Active = data.ContentType != AreYouSureContentType.HoleBombFree;
        if (data.ShouldShowAdButton && !isQuit && data is not { Reason: AreYouSureReason.OutOfTime, GameState: GameState.DAILYQUEST })
            _video.TryToActivate(data);
        else
            _video.Deactivate();
    }

    public void Deactivate() => _video.Deactivate();
}

/// <summary>Offers room or time for a video.</summary>
internal sealed class AreYouSureRewardedAdsViewController : RewardedAdsViewController
{
    public AreYouSureRewardedAdsViewController() : base(RewardedAdsConsts.OutOfSpace) => Button.Size = new(420, 144);

    public bool TryToActivate(AreYouSureButtonComponentData data)
    {
        PlacementKey = data.Reason == AreYouSureReason.OutOfTime ? RewardedAdsConsts.OutOfTime : RewardedAdsConsts.OutOfSpace;
        Button.Text = Config switch
        {
            OutOfTimeRewardedAdsPlacementData time => Text.Of("ays_ads_out_of_time_button", "Add {0} seconds", time.TimeInSeconds),
            OutOfSpaceRewardedAdsPlacementData { RewardAmount: 1 } => Text.Of("vq_ads_out_of_space_button_one_tile", "Play On"),
            OutOfSpaceRewardedAdsPlacementData => Text.Of("vq_ads_out_of_space_button_multiple_tiles", "Play On"),
            _ => default,
        };
        return Button.Active = Button.Text != default && IsRewardedAdEnabled;
    }
}
