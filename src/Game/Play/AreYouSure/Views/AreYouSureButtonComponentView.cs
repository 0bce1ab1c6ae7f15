using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Play.Leaving.Buttons;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>The main button on the panel, and below the panel a video, if there is one, and the way to say no.</summary>
internal sealed class AreYouSureButtonComponentView : Row
{
    private static readonly Vector2 MainSize = new(760, 176);

    private readonly BigButton _mainButton, _quitButton, _undoButton;
    private readonly BaseUndoButtonVisuals _undoButtonVisuals;
    private readonly OutOfSpaceRewardedAdsViewController _outOfSpaceAds;
    private readonly OutOfTimeRewardedAdsViewController _outOfTimeAds;
    private readonly RewardedAdsViewController[] _ads;
    private readonly SmallButton _decline;
    private int _stepsShown;

    public AreYouSureButtonComponentView(Action onMain, Action onDecline, Action onAdsShown) : base(28, "Buttons")
    {
        (_mainButton, _quitButton, _undoButton) = (Main("PLAY_ON", Tone.Green), Main("QUIT", Tone.Red), Main("UNDO", Tone.Green));
        _undoButtonVisuals = new UndoButtonVisuals(_undoButton);
        (_outOfSpaceAds, _outOfTimeAds) = (new(_mainButton.Label), new(_mainButton.Label));
        _ads = [_outOfSpaceAds, _outOfTimeAds, new BombRewardedAdsViewController(_undoButtonVisuals)];
        foreach (var ad in _ads)
            ad.AdsShown += onAdsShown;
        _decline = new(Text.Of("GIVE_UP"), onDecline) { Size = new(420, 144), Spends = true };
        MainButtons = new Slot("Main") { Size = MainSize, Dock = Side.Bottom, Offset = new(0, 45), Content = [_mainButton, _quitButton, _undoButton] };
        (Offset, Size) = (new(0, -215), new(1000, 144));
        Content = [.. _ads.Select(ad => ad.Button), _decline];

        BigButton Main(string key, Tone tone) => new(Text.Of(key), onMain, tone) { Size = MainSize, Spends = true, Active = false, Label = { RichText = true } };
    }

    public Element MainButtons { get; }

    public void SetupButtonComponent(AreYouSureButtonComponentData data)
    {
        var isQuit = data.Reason == AreYouSureReason.Quit;
        (_quitButton.Active, _mainButton.Active, _undoButton.Active) = (isQuit, !isQuit, false);
        (isQuit ? _quitButton : _mainButton).Text = Text.Of(data.ButtonLocalizationKey, data.ButtonDefaultText, data.ReviveCost);
        ShowDecline(isQuit, canDecline: data.ContentType != AreYouSureContentType.HoleBombFree);
        if (data.Reason == AreYouSureReason.OutOfTime)
        {
            if (data.GameState == GameState.DAILYQUEST || !_outOfTimeAds.TryToActivate(data))
                _undoButtonVisuals.SetViews();
        }
        else if (!isQuit && data.ShouldShowAdButton)
        {
            _outOfSpaceAds.TryToActivate(data);
        }
    }

    public void Deactivate()
    {
        foreach (var ad in _ads)
            ad.Deactivate();
    }

    private void ShowDecline(bool isQuit, bool canDecline)
    {
        // A second step words it anew, so that it can't be taken for the first.
        _decline.Name = isQuit ? "KEEP_PLAYING" : _stepsShown++ == 0 ? "GIVE_UP" : "GIVE_UP_CONFIRM";
        _decline.Size = _decline.Size with { X = isQuit ? MainSize.X : 420 };
        (_decline.Text, _decline.Tone) = (Text.Of(_decline.Name), isQuit ? Tone.Green : Tone.Violet);
        // Appearing anew makes it deaf for a moment, so a double click can't skip a step.
        _decline.Active = false;
        _decline.Active = canDecline;
    }
}
