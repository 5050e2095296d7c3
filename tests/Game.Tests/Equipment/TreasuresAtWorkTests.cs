using Accounts;
using Treasures;

namespace Equipment;

public sealed class TreasuresAtWorkTests : BattleTest
{
    readonly List<int> _ended = [];

    public TreasuresAtWorkTests()
    {
        Gates.OpenAll();
        this.Sub<int>(MessageId.skill_exit, _ended.Add);
    }

    static TreasureKind Relics => PlayerService.RelicService.Relics;

    static void HangUp(TreasureKind kind, int id)
    {
        kind.Earn(id);
        kind.Equip(id);
    }

    [Fact]
    public void Moth()
    {
        HangUp(Relics, 103);
        Fight(1, new Arena("401") { EnemyHealth = 1_000_000_000, EnemyAttack = 0 });
        Installation.Pass(45);
        Assert.Equal([101], _ended);
    }
}
