using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>Gives the play button the colour of the next level, and names its difficulty on a tag at the button's edge.</summary>
public sealed class LevelDifficultyPlayButtonView
{
    private readonly BigButton _button;
    private readonly Label _text = new() { Inset = new(28, 0), Style = Lettering.Heavy(40) };
    private readonly Plate _tag;

    public LevelDifficultyPlayButtonView(BigButton button)
    {
        _button = button;
        _tag = new(Moulds.Pill, "Difficulty") { Anchor = Side.Top, Offset = new(0, 14), Size = new(340, 60), Content = [_text] };
        button.Add(_tag);
    }

    /// <summary>The league's rounds look like levels of the same difficulty.</summary>
    public void Show(PlayButtonLevelDifficultyState state)
    {
        var difficulty = state switch
        {
            PlayButtonLevelDifficultyState.LevelHard or PlayButtonLevelDifficultyState.QiroMasterHard => LevelDifficulty.Hard,
            PlayButtonLevelDifficultyState.LevelSuperHard or PlayButtonLevelDifficultyState.QiroMasterSuperHard => LevelDifficulty.SuperHard,
            PlayButtonLevelDifficultyState.LevelExpert or PlayButtonLevelDifficultyState.QiroMasterExpert => LevelDifficulty.Expert,
            _ => LevelDifficulty.Normal,
        };
        Show(DifficultyLook.ToneOf(difficulty, Tone.Green), DifficultyLook.NameOf(difficulty));
    }

    public void ShowTimeBaseLevel() => Show(Tone.Violet, Text.Of("BONUS_LEVEL"));

    private void Show(Tone tone, Text tag) => (_button.Tone, _text.Text, _tag.Active) = (tone, tag, tag != default);
}
