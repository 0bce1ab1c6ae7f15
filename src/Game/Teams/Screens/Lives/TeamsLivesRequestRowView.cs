using Oravine.Game.Interface.Widgets;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Lives;

/// <summary>Somebody asks the team for lives. Each mate can give one.</summary>
public sealed class TeamsLivesRequestRowView : TeamsRequestRowView
{
    public const float Height = 268;

    private readonly ProgressBar _bar = new() { Tone = Tone.Red, Size = new(0, 74) };
    private readonly GenericProgressBar _progress;
    private readonly Picture _heart = new("icons/heart") { Anchor = Side.Left, Offset = new(100, 2), Size = new(138), Shadow = 6 };

    public TeamsLivesRequestRowView(bool isOwn) : base(isOwn ? "Own lives request" : "Lives request", Tone.Pink, isOwn, Height)
    {
        (_bar.AnchorMin, _bar.AnchorMax, _bar.Offset) = (Side.Left, Side.Right, new(isOwn ? 30 : -110, 0));
        _bar.Size = new(isOwn ? -160 : -440, 74);
        (PrimaryButton.Name, PrimaryButton.Dock, PrimaryButton.Offset, PrimaryButton.Active) = ("Help", Side.Right, new(-30, 2), !isOwn);
        Body.Content = [_bar, _heart, PrimaryButton, _progress = new() { Bar = _bar }];
    }

    /// <summary>Where the thanks for a help rise.</summary>
    public Element HelpRewardAnchor => PrimaryButton;

    public void ShowProgress(int count, int capacity)
    {
        _progress.SetProgress(capacity < 1 ? 0 : (float)count / capacity);
        _bar.Text = $"{count}/{capacity}";
        PrimaryButton.Text = TeamsText.Get("Help");
    }
}
