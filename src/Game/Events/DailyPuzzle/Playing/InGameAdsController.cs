using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>Asks for an advert now and then while an attempt at a daily level takes long.</summary>
/// <param name="showInterstitial">Whether one was shown; it is asked whatever was shown shortly before.</param>
public sealed class InGameAdsController(Func<bool> showInterstitial)
{
    private DateTime _since;
    private bool _started;
    private int _shown;

    public void StartTimer()
    {
        if (!QuestData.GetShowInterstitialInLevel() || _shown >= QuestData.GetInLevelMaxInterstitial())
            return;
        (_since, _started) = (Stage.Clock.LocalNow, true);
    }

    public void PauseTimer() => _started = false;

    public void CustomUpdate()
    {
        if (!_started || (Stage.Clock.LocalNow - _since).TotalSeconds <= QuestData.GetInLevelInterstitialFrequencyAsSeconds())
            return;
        _since = Stage.Clock.LocalNow;
        if (showInterstitial())
            _shown++;
    }
}
