using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Page;

/// <summary>Tells when teams open, and what they bring.</summary>
public sealed class TeamsLockedView : Element
{
    private readonly Label _lockedMessage = new(name: "Locked") { Size = new(860, 0), FitHeight = true, Style = Lettering.Title with { Size = 68 }, Color = Palette.Plum };

    public TeamsLockedView() : base("Locked teams")
    {
        Inset = default;
        var padlock = new Plate(Moulds.GoldFrame with { Radius = 120 }, "Padlock")
        {
            Size = new(240), MinSize = new(240), Content = [new Picture("icons/lock") { Size = new(150), Offset = new(0, 8) }],
        };
        var rewards = new Row(40) { Content = [Reward("icons/heart", "FREE lives"), Reward("icons/coins-medium", "FREE rewards")] };
        var teaser = new Label(TeamsText.Label("When you join a team you will get:")) { Size = new(860, 0), FitHeight = true, Style = Lettering.Plain(48), Color = Palette.Violet };
        var card = new Plate(Moulds.Card with { Radius = 64, Lip = 18 }, "Card") { Size = new(980, 1130), Offset = new(0, -144) };
        card.Add(new Column(52) { Offset = new(0, 8), Content = [padlock, _lockedMessage, teaser, rewards] });
        Content = [new TeamsHeader(TeamsText.Label("Teams")), card];
    }

    /// <param name="isReached">Then only the first win there is missing.</param>
    public void ShowUnlockLevel(int level, bool isReached) => _lockedMessage.Text = isReached
        ? TeamsText.Label("Complete a level to unlock Teams")
        : Text.Of("teams_locked_reach_level", "Reach Level {0} to join teams!", level);

    private static Plate Reward(string icon, string caption) => new(Moulds.VioletRays with { Radius = 48, OutlineColor = Tone.Violet.Outline }, caption)
    {
        Size = new(380, 330), MinSize = new(380, 330),
        Content =
        [
            new Picture(icon) { Size = new(190), KeepShape = true, Offset = new(0, 36), Shadow = 8 },
            new Label(TeamsText.Label(caption)) { Anchor = Side.Bottom, Size = new(350, 70), Offset = new(0, 52), Style = Lettering.Edged(50) },
        ],
    };
}
