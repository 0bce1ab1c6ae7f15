using Oravine.Game.Base.Common;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Lives;

/// <summary>Says on the player's lives how many free ones wait. A tap on the lives leads to them.</summary>
public sealed class TeamsLivesHudView : Component
{
    private readonly Badge _count = new("") { Name = "Team lives", Active = false, Tappable = false };
    private ITeamsLivesService _lives = null!;

    public static Badge PutOn(Element place)
    {
        var view = new TeamsLivesHudView();
        place.Content = [view._count, view];
        return view._count;
    }

    [Inject]
    public void Initialize(ITeamsLivesService lives)
    {
        _lives = lives;
        Subscriptions.Of(this).On(add => lives.Changed += add, remove => lives.Changed -= remove, Render);
        Render();
    }

    private void Render()
    {
        _count.Active = _lives.UnclaimedCount > 0;
        _count.Text = $"{_lives.UnclaimedCount}";
    }
}
