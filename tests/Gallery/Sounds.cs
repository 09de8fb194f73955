/*
 * Lists all tunes and then all effects in one scrolling list, and plays the one that is tapped.
 * InfoChange hands a row its sound, and the setter of Sound derives title, file name and colour
 * from it. In such a pair one half is None, which tells tunes from effects.
 */
using Q8206;

namespace Gallery;

/// <summary>Every tune and effect, to listen to while writing one. A second press ends a tune.</summary>
sealed class Sounds : Page
{
    static readonly BgmDefine[] Tunes = [.. Enum.GetValues<BgmDefine>().Where(bgm => bgm != BgmDefine.None)];
    static readonly SeDefine[] Effects = [.. Enum.GetValues<SeDefine>().Where(se => se != SeDefine.None)];

    sealed class Row : FileRow
    {
        public (BgmDefine Bgm, SeDefine Se) Sound
        {
            get;
            set
            {
                // Views are reused for other indices, so all that depends on the sound is set anew
                // here.
                field = value;
                bool isTune = value.Bgm != BgmDefine.None;
                Title = isTune ? $"{value.Bgm}" : $"{value.Se}";
                Sub = isTune ? Define.FileName(value.Bgm) : Define.FileName(value.Se);
                Spine = isTune ? Palette.Red : Palette.Green;
            }
        }

        protected override void OnTap()
        {
            var sound = Director.I.Sound;
            // An effect is played at each tap. A tune that is already the main one fades out
            // within half a second, and another one takes its place.
            if (Sound.Bgm == BgmDefine.None)
                sound.PlaySe(Sound.Se);
            else if (sound.GetBgmPlayer(BgmType.Main).Bgm == Sound.Bgm)
                sound.FadeOutMainBgm(Sound.Bgm, 0.5f);
            else
                sound.PlayMainBgm(Sound.Bgm);
        }
    }

    sealed class Rows() : CommonInfiniteScroll<Row>(() => new Row())
    {
        /// <summary>
        /// Effects follow the tunes: with 10 tunes, index 10 is the first effect.
        /// </summary>
        protected override void InfoChange(Row row, int index) =>
            row.Sound = index < Tunes.Length ? (Tunes[index], SeDefine.None) : (BgmDefine.None, Effects[index - Tunes.Length]);
    }

    public Sounds()
    {
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Sky, .35f)))).Fill();
        var rows = Put(new Rows { CellSize = new(560, 92), Spacing = new(0, 8), Padding = new(0, 8, 0, 8) }, 20, 20, 590, 1116);
        rows.InitScroll(Tunes.Length + Effects.Length);
        Put(new ScrollBar(rows), 604, 20, 624, 1116);
        var sound = Director.I.Sound;
        sound.RegisterBgm(Tunes);
        sound.RegisterSe(Effects);
        sound.LoadSound().Forget();
    }

    protected override void OnDestroy()
    {
        // The Director may be gone before the page when everything closes.
        if (!Director.IsNull)
            Director.I.Sound.StopMainBgm();
    }
}
