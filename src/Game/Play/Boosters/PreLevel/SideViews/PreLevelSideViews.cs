using Oravine.Game.Base.Common;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Lobby;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>What the pop-up before a level shows beside its own parts. All but the win streak stands on its scenery.</summary>
public sealed class PreLevelSideViews : Component
{
    private readonly QiroPassCupsView _cups = new() { Scale = new(0.72f), Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, 34) };
    private readonly WinStreakUIModuleSelector _selector = new() { Active = false };
    private readonly QiroMasterContentViewController _crowns = new() { Scale = new(0.6f), Anchor = Side.Bottom, Pivot = Side.Bottom };
    private readonly CalendarViewController _calendar;
    private readonly TimeBaseBonusIndicatorController _clock;
    private readonly WinStreakProgressController _streak;

    public PreLevelSideViews()
    {
        var calendar = new Picture("icons/calendar", "Puzzle's calendar") { Size = new(190), Offset = new(0, 20), Shadow = 10, Active = false };
        var clock = new Picture("icons/clock", "Against the clock") { Size = new(130), Anchor = Side.TopLeft, Pivot = Side.TopLeft, Offset = new(36, -80), Shadow = 8, Active = false };
        (_calendar, _clock, _streak) = (new(calendar), new(clock), new(_selector));
        OnScenery = [calendar, clock, _cups, _crowns, _calendar, _clock, _streak];
    }

    public SceneItem[] OnScenery { get; }

    /// <summary>The place of the win streak, in the pop-up's column.</summary>
    public Element WinStreak => _selector;

    /// <param name="crowns">What the next attempt is worth in the league; nothing outside it.</param>
    /// <param name="hasStreakOfItsOwn">The pop-up shows the streak that pays helpers; there is no room for two.</param>
    public void Activate(PreBoosterPopUpArguments arguments, GameState currentGameState, CrownContentModelView crowns, bool hasClock, bool hasStreakOfItsOwn)
    {
        _crowns.Activate(hasJoinedQiroMaster: true, crowns);
        _cups.Activate(arguments.WillOpenGameState);
        _calendar.Activate(arguments.Location, arguments.WillOpenGameState);
        _clock.TryActivate(hasClock);
        if (hasStreakOfItsOwn)
            _streak.Deactivate();
        else
            _streak.Activate(arguments.WillOpenGameState, arguments.IsFromContinue, currentGameState);
    }
}
