namespace Oravine.Harness;

public sealed partial class TestGame
{
    private bool _isAsShipped;
    private bool _hasCalendar;

    /// <summary>Everything that a player meets runs, with the shipped configuration. Only pictures and boards for later are not fetched.</summary>
    public TestGame AsShipped()
    {
        _isAsShipped = true;
        HasLessons = HasDailyReward = AsksForTerms = HasUnlocks = true;
        HasPromotions = HasStreakQuest = HasSuperBooster = true;
        Calendar.UnionWith(CalendarFiles.Keys);
        return this;
    }
}
