using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The banner of a streak quest before a level.</summary>
public sealed class CrocPreLevelBanner : Component
{
    private string _eventId = "";

    public void Initialize(string eventId) => (_eventId, Owner.Active) = (eventId, true);

    public void OnJoinClicked()
    {
        SignalBus.Get<TournamentPopupSentEnroll>().Invoke(_eventId, TournamentLiveOpConst.PreLevelJoinClicked);
        TournamentAnalyticTriggerType.PreLevelBannerClicked.Raise(_eventId, TournamentLiveOpConst.PreLevelJoin);
        Owner.Active = false;
    }

    [Template(TournamentLayout.Folder + "PathBanner")]
    private static SceneObject Build()
    {
        var (view, words) = (new CrocPreLevelBanner(), TournamentLayout.Words("Description", "CROC_BANNER"));
        (words.Size, words.Style) = (new(430, 0), Lettering.Plain(42));
        var join = new SmallButton(Text.Of("TOURNAMENT_JOIN_BUTTON"), view.OnJoinClicked) { Name = "Join", Size = new(220, 116) };
        var row = new Row(20) { Content = [new Picture(null, "Mascot") { Size = new(170), KeepShape = true }, words, join] };
        return new Plate(Moulds.PaleCard, "Streak quest banner") { Size = new(930, 220), MinSize = new(930, 220), Content = [row, view] };
    }
}
