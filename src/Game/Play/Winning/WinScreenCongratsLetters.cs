using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Play.Winning;

/// <summary>A plate on which a word of praise pops up letter by letter.</summary>
public sealed class WinScreenCongratsLetters : Element
{
    private readonly TmpPopInEffect _popInText;
    private string _congratsMessage = "";

    public WinScreenCongratsLetters() : base("Congratulation")
    {
        (Size, Dock, Offset) = (new(720, 180), Side.Top, new(0, -320));
        var plate = new Headline("", textSize: 108) { Inset = default };
        plate.Add(_popInText = new() { TextMesh = plate.Label, CurveScale = 0 });
        Add(plate);
    }

    /// <summary>One word of praise out of many.</summary>
    public static string PickMessage()
    {
        var messages = Text.Of("CONGRATULATIONS", "Well done!").ToString().Split('|', StringSplitOptions.TrimEntries);
        return messages[Random.Shared.Next(messages.Length)];
    }

    public void Prepare() => Prepare(PickMessage());

    public void Prepare(string congratsMessage)
    {
        _congratsMessage = congratsMessage;
        _popInText.Clear();
        Alpha = 0;
    }

    /// <param name="letterPopUpTime">Seconds for one letter.</param>
    /// <param name="letterChangeTime">Seconds from one to the next.</param>
    public void SetSpeed(float letterPopUpTime, float letterChangeTime) =>
        (_popInText.LetterPopUpTime, _popInText.LetterChangeTime) = (letterPopUpTime, letterChangeTime);

    public void Activate(bool isSoundOn)
    {
        if (isSoundOn)
            SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
        this.PopIn();
        _popInText.StartWithString(_congratsMessage);
    }
}
