/*
 * Builds a Rig of bones and drawings for one person seen from the front, the side or behind. Dress
 * is the way in: the constructor turns the build's measures into joint heights and limb positions,
 * Bones makes the skeleton from them, and one of the two DressFrom methods then hangs drawings on
 * the bones by name. The order of the Add calls is the order of the layers, so those two methods
 * differ mainly in their sequence. Drawings come from the Wardrobe tables or are written out here
 * from the joints. The feet stand near y = 0 and heights above them are negative.
 */
namespace Bake.Art;

/// <summary>
/// Dresses a skeleton after a person's look. N is the limb near the viewer (in the front view the hand with the prop), F the far one.
/// </summary>
sealed class Tailor
{
    readonly Person _person;
    readonly Wardrobe.Build _build;
    readonly (string Torso, string Sleeve, string Fore) _cloth;
    readonly bool _side, _back;
    // Heights of the joints; x of the limbs. In the front view the near hand is on the viewer's left, in the back view on the right.
    readonly float _hip, _knee, _ankle = -9, _neck, _shoulder, _elbow, _wrist, _hand;
    readonly (float Near, float Far) _arm, _leg;
    readonly Rig _rig;

    Tailor(Person person, View view)
    {
        this._person = person;
        _build = Wardrobe.Builds[person.Build];
        _cloth = Wardrobe.Cloth(person.Outfit);
        (_side, _back) = (view == View.Side, view == View.Back);
        _hand = _back ? 1 : -1;
        // Each joint is measured from one already set, so the order of these lines matters. The
        // "plain" build gives hip -54, knee -31, neck -112, shoulder -101, elbow about -80 and
        // wrist about -62.
        _hip = -_build.Leg;
        // Lands half a unit from the middle between hip and ankle for every length of leg.
        _knee = _hip + (_build.Leg - 8) * .5f;
        _neck = _hip - _build.Torso;
        _shoulder = _neck + 11;
        _elbow = _shoulder + _build.Torso * .36f;
        _wrist = _elbow + _build.Torso * .32f;
        // From the side the limbs of a pair stand at fixed offsets, whatever the build. Otherwise
        // they mirror each other about x = 0 and _hand chooses the near one's side: "plain" from
        // the front has its arms at -23 and 23.
        _arm = _side ? (-3, 7) : (_hand * (_build.Shoulder - 1), -_hand * (_build.Shoulder - 1));
        _leg = _side ? (-4, 5) : (_hand * _build.Hem * .44f, -_hand * _build.Hem * .44f);
        // Must stay last, because Bones reads the joints and limb positions set above.
        _rig = new(new(Bones()), person.Dyes);
    }

    public static Rig Dress(Person person, View view)
    {
        var tailor = new Tailor(person, view);
        if (view == View.Back)
            tailor.DressFromBehind();
        else
            tailor.DressFromBefore();
        return tailor._rig;
    }

    Bone[] Bones()
    {
        // From the front and from behind, the flag is true just for the limbs at positive x: the
        // far ones in front, the near ones behind. In the side view it is true for both.
        var nearHangs = _side || _hand > 0;
        var farHangs = _side || _hand < 0;
        return
        [
            new("hips", null, 0, _hip), new("torso", "hips", 0, _hip), new("head", "torso", _side ? 2 : 0, _neck + 2),
            new("armN", "torso", _arm.Near, _shoulder, nearHangs), new("foreN", "armN", _arm.Near, _elbow, nearHangs),
            new("handN", "foreN", _arm.Near, _wrist, nearHangs),
            new("prop", "handN", _arm.Near, _wrist + 3, Upright: true),
            new("armF", "torso", _arm.Far, _shoulder, farHangs), new("foreF", "armF", _arm.Far, _elbow, farHangs),
            new("handF", "foreF", _arm.Far, _wrist, farHangs),
            new("thighN", "hips", _leg.Near, _hip, nearHangs), new("shinN", "thighN", _leg.Near, _knee, nearHangs),
            new("footN", "shinN", _leg.Near, _ankle, nearHangs),
            new("thighF", "hips", _leg.Far, _hip, farHangs), new("shinF", "thighF", _leg.Far, _knee, farHangs),
            new("footF", "shinF", _leg.Far, _ankle, farHangs),
        ];
    }

    /// <summary>
    /// The far arm goes under the legs and torso in the side view but over the torso in the front
    /// view. The near arm waits for the head in the side view, so that it can pass in front of it.
    /// </summary>
    void DressFromBefore()
    {
        BackThing();
        HairBehind();
        if (_side)
            FarArm();
        Leg("F", _leg.Far);
        Leg("N", _leg.Near);
        Torso();
        if (!_side)
        {
            FarArm();
            Arm("N", _arm.Near);
        }
        Head();
        if (_side)
            Arm("N", _arm.Near);
        PropAndHand();
    }

    /// <summary>
    /// Roughly the front order turned round: prop and near hand come first, so the body hides them,
    /// and the thing on the back comes after the torso.
    /// </summary>
    void DressFromBehind()
    {
        PropAndHand();
        Leg("N", _leg.Near);
        Leg("F", _leg.Far);
        Arm("N", _arm.Near);
        FarArm();
        Torso();
        BackThing();
        HeadFromBehind();
    }

    /// <summary>
    /// The hand goes first, so the end of the sleeve overlaps it.
    /// </summary>
    void FarArm()
    {
        Hand("F", _arm.Far);
        Arm("F", _arm.Far);
    }

    void Arm(string which, float x)
    {
        _rig.Add("fore" + which, $"{_cloth.Fore} {_build.Limb - 1.5f} M{x} {_elbow} {x} {_wrist - 2}");
        _rig.Add("arm" + which, $"{_cloth.Sleeve} {_build.Limb} M{x} {_shoulder} {x} {_elbow}");
    }

    void Hand(string which, float x) => _rig.Add("hand" + which, $"skin O{x} {_wrist + 3.5f} {_build.Limb * .54f}");

    void Leg(string which, float x)
    {
        // Trousers are a little wider than the arm; the shin is 2 thinner than the thigh. "plain"
        // gets 17 and 15 from the front.
        var width = _build.Limb + (_side ? 2.5f : 2);
        // Toes point forward (positive x) in the side view. Otherwise the sign matches that of the
        // leg's x, so the feet turn outwards.
        var toe = _side ? 1 : which == "N" ? _hand : -_hand;
        _rig.Add("foot" + which, _side ? "shoe R-8 -1 -9 -9 -4 -13 5 -12 14 -8 17 -2 12 0" : "shoe R-8 0 -9 -8 -5 -13 5 -13 11 -7 11 0", x, 0, toe);
        _rig.Add("shin" + which, $"bottom {width - 2} M{x} {_knee} {x} {_ankle - 3}");
        _rig.Add("thigh" + which, $"bottom {width} M{x} {_hip + 2} {x} {_knee}");
    }

    void Torso()
    {
        // Clothes are drawn 60 high and 25 in half width, so these are the factors that fit them
        // to the build; a torso of 58 gives about .97.
        var (tall, broad, wide) = (_build.Torso / 60, _build.Shoulder / 25, _side ? .86f : 1);
        _rig.Add("torso", $"skin B-7.5 {_neck - 6} 15 16 4");
        _rig.Add("torso", Wardrobe.Clothes.GetValueOrDefault(_person.Outfit + " below"), 0, _neck, _build.Hem / 22 * (_side ? .84f : 1), tall);
        var (hem, waist, chest, collar) = (_hip + 5, _hip - _build.Torso * .38f, _neck + 15, _neck + 3);
        // Added to one side of the waist below, the side the figure faces, so a round person
        // bulges forward and not backwards.
        var belly = _person.Build == "round" && _side ? 5 : 0;
        // The outline starts at the middle of the hem, climbs the positive side to the neck and
        // comes down the other side with the signs reversed.
        _rig.Add("torso",
            $"{_cloth.Torso} R0 {hem} {_build.Hem * wide} {hem - 1} {_build.Waist * wide + belly} {waist} {(_build.Shoulder + 1) * wide} {chest} {(_build.Shoulder - 6) * wide} {collar} 0 {_neck} " +
            $"{(6 - _build.Shoulder) * wide} {collar} {-(_build.Shoulder + 1) * wide} {chest} {-_build.Waist * wide} {waist} {-_build.Hem * wide} {hem - 1}");
        // The view from behind is optional in the table, whereas the front entry is looked up by
        // index: an outfit without one throws KeyNotFoundException.
        if (_back)
            _rig.Add("torso", Wardrobe.Clothes.GetValueOrDefault(_person.Outfit + " behind"), 0, _neck, broad, tall);
        else
            _rig.Add("torso", Wardrobe.Clothes[_person.Outfit], _side ? 7 : 0, _neck, broad * (_side ? .84f : 1), tall);
    }

    /// <summary>
    /// The drawing is used as it stands from behind and mirrored from the front. From the side it
    /// is narrowed and moved 8 back, away from the face.
    /// </summary>
    void BackThing()
    {
        if (_person.Back != null)
            _rig.Add("torso", Wardrobe.Backs[_person.Back], _side ? -8 : 0, _neck, _side ? .8f : _back ? 1 : -1);
    }

    void PropAndHand()
    {
        if (_person.Prop != null && _side && !Wardrobe.StaysLevel(_person.Prop))
        {
            // Held lower and further out, or it would cover the chins of small people.
            var size = .9f * MathF.Min(1, _build.Torso / 58);
            // The "tiny" build, with a torso of 40, gets .9 × 40 / 58, about .62; torsos of 58 and
            // more keep .9.
            _rig.Add("prop", Wardrobe.Props[_person.Prop], _arm.Near + 5, _wrist + 13, size, size, own: true);
        }
        else if (_person.Prop != null)
        {
            _rig.Add("prop", Wardrobe.Props[_person.Prop], _arm.Near, _wrist + 3, _side ? 1 : _hand, own: true);
        }
        // Added after the prop, so the fingers close over it, and added even when there is no
        // prop.
        Hand("N", _arm.Near);
    }

    void Head()
    {
        // The order below is from skin to hat: what lies under the eyes, then nose, mouth and
        // eyes, then hair, brows, the other extras and whatever is worn.
        var (x, y) = (_side ? 2f : 0, _neck + 3);
        // In the side view the face moves forward and narrows.
        var (turn, narrow) = _side ? (10.5f, .87f) : (0, 1);
        var covered = _person.Worn.Contains("hood");
        var wisps = _person.Hair == "wisps";
        if (!covered)
            _rig.Add("head", _side ? "skin O36 -27 3 6" : "skin both O36 -28 6.5 8", x, y);
        // Covers the inner part of the ears, which is why those come before it.
        _rig.Add("head", Wardrobe.Heads[_person.Head], x, y);
        // A beard follows the turn of the face by only 4.2 of the 10.5 units, while the nose goes
        // 15.75, to stand out in profile.
        foreach (var extra in _person.Extra.Where(Wardrobe.LiesUnderEyes))
            _rig.Add("head", Wardrobe.Extras[extra], x + (extra == "beard" ? turn * .4f : turn), y, narrow);
        _rig.Add("head", Wardrobe.Noses[_person.Nose], x + turn * 1.5f, y);
        _rig.Add("head", Wardrobe.Mouths[_person.Mouth], x + turn * 1.1f, y, narrow);
        _rig.Add("head", Wardrobe.Eyes[_person.Eyes], x + turn, y, narrow);
        if (_side)
        {
            // Hair without a temple of its own borrows one: the long one if it covers the ears,
            // else the usual one. The ear is left out under such hair and under a hood.
            var coversEars = Wardrobe.CoversEars(_person.Hair);
            _rig.Add("head", Wardrobe.Hair.GetValueOrDefault(_person.Hair + " temple")
                ?? Wardrobe.Hair[coversEars ? "long temple" : "usual temple"], x, y);
            if (!coversEars && !covered)
                _rig.Add("head", "skin O-19 -26 6.5 8;.skin- 2.4 R-21 -29 -17 -27 -20 -23", x, y);
        }
        // In the side view "wisps" consist of the temple alone.
        if (!_side || !wisps)
            _rig.Add("head", Wardrobe.Hair[_person.Hair], x + (_side ? 2.5f : 0), y, _side ? .97f : 1);
        _rig.Add("head", Wardrobe.Brows[_person.Brows], x + turn, y, narrow);
        foreach (var extra in _person.Extra.Where(e => !Wardrobe.LiesUnderEyes(e)))
            _rig.Add("head", Wardrobe.Extras[extra], x + turn, y, narrow);
        foreach (var hat in _person.Worn)
        {
            // Compares the first word of each key, so a hat that exists only as "name front" or
            // "name behind" counts as known. The lookups after it yield null for a missing part,
            // and without this check a misspelt hat would just vanish.
            if (!Wardrobe.Hats.Keys.Any(drawing => drawing.Split(' ')[0] == hat))
                throw new FormatException($"There is no hat \"{hat}\" in content/art/people.");
            _rig.Add("head", Wardrobe.Hats.GetValueOrDefault(hat), x + (_side ? 2 : 0), y);
            _rig.Add("head", Wardrobe.Hats.GetValueOrDefault(hat + " front"), x + (_side ? 5 : 0), y);
        }
    }

    /// <summary>
    /// Hair comes first, then each hat's rear part in the order worn. Entries that don't exist are
    /// passed on as null.
    /// </summary>
    void HairBehind()
    {
        foreach (var drawing in _person.Worn.Select(hat =>
            Wardrobe.Hats.GetValueOrDefault(hat + " behind")).Prepend(Wardrobe.Hair.GetValueOrDefault(_person.Hair + " behind")))
            _rig.Add("head", drawing, _side ? -3 : 0, _neck + 3);
    }

    void HeadFromBehind()
    {
        var y = _neck + 3;
        _rig.Add("head", Wardrobe.Heads[_person.Head], 0, y);
        _rig.Add("head", "skin both O36 -28 6 8", 0, y);
        _rig.Add("head", Wardrobe.Hair.GetValueOrDefault(_person.Hair + " nape") ?? Wardrobe.Hair["usual nape"], 0, y);
        // Mirrored, so that a lopsided hat keeps to the same side of the head as in the front
        // view.
        foreach (var hat in _person.Worn)
            _rig.Add("head", Wardrobe.Hats.GetValueOrDefault(hat), 0, y, -1);
    }
}
