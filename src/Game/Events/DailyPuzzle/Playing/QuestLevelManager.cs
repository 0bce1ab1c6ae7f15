/*
 * Pays out a won day of the older quests and then opens its win screen. PayDay looks the quest up
 * and keeps it in a field, from which ShowWin fills the screen's arguments, so PayDay has to run
 * first.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Quests;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>The older day quest. It costs lives, and the backend hears nothing of its attempts.</summary>
public sealed class QuestLevelManager : DailyLevelManager
{
    private DailyQuests _quests = null!;
    private IGiftManager _gifts = null!;
    private DailyQuestModel _currentDailyQuestModel = new();

    [Inject]
    public void InjectQuests(DailyQuests quests, IGiftManager gifts) => (_quests, _gifts) = (quests, gifts);

    protected override void PayDay()
    {
        // Until this line has run, the field holds an empty model, and that is what ShowWin would
        // hand to the screen.
        _currentDailyQuestModel = _quests.GetQuest(Day);
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.DailyPuzzle);
        payload.AddExtraInfo("value", Stage.Clock.LocalNow.TotalMonthsDiff(Day));
        _gifts.QueueGiftData(_currentDailyQuestModel.giftData!, payload);
    }

    protected override Task ShowWin()
    {
        Screens.OpenScreen(DailyQuestWinScreen.Name, new DailyQuestScreenArguments(_currentDailyQuestModel) { Win = true });
        return Task.CompletedTask;
    }
}
