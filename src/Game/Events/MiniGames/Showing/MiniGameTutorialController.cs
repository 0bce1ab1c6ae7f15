using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames.Showing;

/// <summary>Asks the game for its tutorial once; events of the same kind share it.</summary>
public sealed class MiniGameTutorialController(TutorialsDataModel tutorialsDataModel) : IMiniGameTutorialController
{
    private readonly Subscriptions _subscriptions = new();
    private MiniGameLiveOpData _liveOpData = new();
    private string _eventTutorialKey = "";
    private bool _isSubscribed;

    public bool ShouldShowTutorial => _liveOpData.Config?.GeneralSettings?.MiniGameFtue == true;

    public bool IsFtueSeen() => tutorialsDataModel.IsSeenFtue(_eventTutorialKey);

    public void Initialize(MiniGameLiveOpData liveOpData)
    {
        _liveOpData = liveOpData;
        _eventTutorialKey = $"{liveOpData.EventType}_{liveOpData.EventSubType}";
        if (liveOpData.EventSubType == MiniGameConst.DynamicMiniGameSubtype)
            _eventTutorialKey += $"_{(liveOpData.Config?.MiniGameConfig as JObject)?["type"]}";
    }

    public void ShowTutorial()
    {
        if (_isSubscribed || IsFtueSeen())
            return;
        if (!ShouldShowTutorial)
        {
            MarkAsSeen();
            return;
        }

        _isSubscribed = true;
        _subscriptions.On(SignalBus.Get<MiniGameTutorialSeenSignal>(), _liveOpData.EventId, MarkAsSeen);
        SignalBus.Get<MiniGameShowTutorialSignal>().Invoke(_liveOpData.EventId, (_liveOpData.Priority ?? 0) + LiveOpConst.FTUE_PRIORITY);
    }

    public void Deinitialize() => _subscriptions.Clear();

    private void MarkAsSeen() => tutorialsDataModel.SetFtueState(_eventTutorialKey, true);
}
