using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens;

/// <summary>Says on the player's lives how many free ones wait. A tap on the lives leads to them.</summary>
public sealed class TeamsLivesHudView : Component
{
    private readonly Badge _count = new("") { Active = false, Tappable = false };
    private ITeamsLivesService? _lives;

    public static Badge PutOn(Element place)
    {
        var view = new TeamsLivesHudView();
        place.Content = [view._count, view];
        return view._count;
    }

    [Inject]
    public void Initialize(ITeamsLivesService? lives = null)
    {
        _lives = lives;
        if (lives == null)
            return;
        lives.Changed += Render;
        Render();
    }

    protected override void OnDestroy()
    {
        if (_lives != null)
            _lives.Changed -= Render;
    }

    private void Render()
    {
        var waiting = _lives is { IsAvailable: true } ? _lives.Donations.Count : 0;
        _count.Active = waiting > 0;
        _count.Text = $"+{waiting}";
    }
}
