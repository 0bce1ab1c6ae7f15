using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>Stands in place of the calendar until the player has come far enough for it.</summary>
public sealed class DailyUnlocked : Element
{
    private readonly Label _informationText = new() { Style = Lettering.Title, Color = Palette.Violet };

    public DailyUnlocked() : base("Locked") => Add(new Panel(Text.Of("TAB_DAILY"))
    {
        Size = new(960, 1130), Offset = new(0, 40),
        Content =
        [
            new Column(52)
            {
                Dock = Side.Top, Offset = new(0, -120),
                Content =
                [
                    new Picture("icons/calendar") { Size = new(300), Shadow = 12, Content = [new Picture("icons/lock") { Anchor = Side.BottomRight, Offset = new(-20, 30), Size = new(130) }] },
                    _informationText, MessageLayout.Message(Text.Of("DAILY_INTRO")), new BigButton(Text.Of("TAB_HOME"), OnNoDailyYetButtonDown),
                ],
            },
        ],
    });

    /// <summary>Goes when the months are open for the player.</summary>
    public void OpenDailyPuzzle(IDailyPuzzleFtueDataProvider ftue)
    {
        Active = !ftue.IsDailyPuzzleUnlocked();
        TryToOpen(ftue.DailyPuzzleUnlockLevel);
    }

    /// <summary>Goes when the older day quests are open for the player.</summary>
    public void Open()
    {
        Active = !QuestData.IsDailyQuestUnlocked();
        TryToOpen(QuestData.DailyQuestUnlockAfter + 1);
    }

    public void TryToOpen(int unlockLevel) => _informationText.Text = LocalizationUtil.Fill("DAILY_PUZZLE_UNLOCK_AT_LEVEL_PROGRESS", ("PROGRESS", unlockLevel));

    private static void OnNoDailyYetButtonDown() => UIContainer.Instance!.MenuManager.OpenPageSlowly(MenuManager.MainScreenIndex);
}
